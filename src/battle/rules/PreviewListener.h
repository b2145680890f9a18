// How the rules tell a screen what an action would do.
#pragma once
#include <optional>

class HistoryActor;

/// The numbers shown over a unit. One that isn't given stays as it is.
struct Preview {
    std::optional<int> hp{}, mp{}, rate{};
};

class PreviewListener {
public:
    /// The battle screen's while it is open, else none.
    inline static PreviewListener* current = nullptr;

    virtual void showPreview(const HistoryActor& unit, const Preview& preview) = 0;
    virtual void clearPreviews() = 0;

protected:
    ~PreviewListener() = default;
};

inline void showPreview(const HistoryActor& unit, const Preview& preview) {
    if (PreviewListener::current) PreviewListener::current->showPreview(unit, preview);
}
