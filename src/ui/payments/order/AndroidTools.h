// Hands orders to the payment services of the Java side, and answers what those ask back.
#pragma once
#include <map>
#include <mutex>
#include <string>

struct ChannelOrder;

class AndroidTools {
public:
    static AndroidTools* getInstance();

    /// False when no service took the order.
    static bool startPayment(const ChannelOrder& order);

    // From any thread; they answer from what was published last.
    std::string getNotifyUrl();
    /// "null" for an unknown number.
    std::string getHuaweiData(int number);
    /// Call it whenever the server or the pay type has changed.
    void publish();

private:
    AndroidTools() = default;

    std::mutex mutex_;
    std::string notifyUrl_;
    std::map<int, std::string> huaweiData_;
};
