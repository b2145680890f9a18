#!/usr/bin/python3
"""Copies and makes the sample game into a folder: build.py OUT [SUBJECT...]

sample/data/ is copied as it is. Every NAME.py in sample/make/ and sample/make/screens/ is one subject: its make(out)
writes files below out.
A subject runs again only when its own source, a module or a data file that it reads has changed.
"""
import ast
import ctypes
import functools
import hashlib
import importlib
import json
import os
import re
import shutil
import sys
import tempfile
import time
from concurrent.futures import ProcessPoolExecutor, as_completed
from contextlib import suppress
from pathlib import Path

HERE = Path(__file__).resolve().parent
DATA, MAKE, CACHE = HERE / "data", HERE / "make", HERE / "cache"
KEY_LENGTH = 24
# Debian's own Droid fallback font has neither letters nor digits; this one joins it with Droid Sans.
FONT = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc"
LINKS = {f"{folder}fonts/DroidSansFallback.ttf": FONT for folder in ("", "globalres/")}
# By a pattern, since parsing all modules would take longer than all else when nothing has changed.
IMPORT = re.compile(r"^[ \t]*(?:from +([\w.]+) +)?import +(\([^)]*\)|.+)", re.MULTILINE)


@functools.cache
def imports(path):
    """The modules below make/ that a file imports itself."""
    modules = set()
    for package, words in IMPORT.findall(re.sub("#.*", "", path.read_text())):
        names = re.findall(r"[\w.]+", words)
        if package:
            names = [package] + [f"{package}.{name}" for name in names]
        modules |= {MAKE / (name.replace(".", "/") + ".py") for name in names}
    return {module for module in modules if module.exists()}


def local_sources(path, seen):
    """The file and every module below make/ that it imports, however far."""
    if path not in seen:
        seen.add(path)
        for module in imports(path):
            local_sources(module, seen)
    return seen


def input_files(source):
    """Data files that a subject reads, named by its INPUTS (patterns below sample)."""
    text = source.read_text()
    for node in ast.parse(text).body if "INPUTS" in text else []:
        if isinstance(node, ast.Assign) and getattr(node.targets[0], "id", "") == "INPUTS":
            return {file for pattern in ast.literal_eval(node.value) for file in HERE.glob(pattern)}
    return set()


def digest(files):
    total = hashlib.sha256()
    for file in sorted(files):
        total.update(str(file.relative_to(HERE)).encode() + b"\0" + file.read_bytes())
    return total.hexdigest()[:KEY_LENGTH]


def keep_memory():
    """Freed arrays stay with the process: without this, taking them from the system anew costs half of the time."""
    trim_threshold, map_threshold = -1, -3
    libc = ctypes.CDLL(None)
    libc.mallopt(trim_threshold, 1 << 30), libc.mallopt(map_threshold, 1 << 30)


def remove_old(subject, folder):
    """Takes a subject's other folders out of the cache but for the newest, which another build may still copy."""
    with suppress(FileNotFoundError):  # that build cleans up too
        others = [other for other in CACHE.glob(f"{subject}-" + "?" * KEY_LENGTH) if other != folder]
        for other in sorted(others, key=os.path.getmtime)[:-1]:
            shutil.rmtree(other, ignore_errors=True)


def made(subject, key):
    """The folder in the cache that holds the subject's files, made now if need be."""
    folder = CACHE / f"{subject}-{key}"
    if folder.exists():
        with suppress(OSError):
            os.utime(folder)  # the newest stays when another build cleans up
        return folder
    CACHE.mkdir(exist_ok=True)
    work = Path(tempfile.mkdtemp(prefix=f".{subject}-", dir=CACHE))
    start = time.monotonic()
    try:
        importlib.import_module(subject).make(work)
        remove_old(subject, folder)
        work.chmod(0o755)
        try:
            work.rename(folder)
        except OSError:  # another build was quicker
            pass
    finally:
        shutil.rmtree(work, ignore_errors=True)
    print(f"sample: {subject} made in {time.monotonic() - start:.1f} s")
    return folder


def install(source, out, old):
    """Puts all files of a folder into out and takes away the old ones that are gone; gives their names."""
    names = sorted(str(file.relative_to(source)) for file in source.rglob("*") if file.is_file())
    for name in set(old) - set(names):
        (out / name).unlink(missing_ok=True)
    for name in names:
        target = out / name
        target.parent.mkdir(parents=True, exist_ok=True)
        target.unlink(missing_ok=True)
        shutil.copyfile(source / name, target)
    return names


def main():
    if len(sys.argv) < 2:
        sys.exit(__doc__)
    out, wanted = Path(sys.argv[1]).resolve(), sys.argv[2:]
    sys.path.insert(0, str(MAKE))
    sys.dont_write_bytecode = True
    from table.source import Fault
    record_file = out / ".made.json"
    record = json.loads(record_file.read_text()) if record_file.exists() else {}
    out.mkdir(parents=True, exist_ok=True)

    subjects = {file.stem: file for file in sorted(MAKE.glob("*.py"))}
    subjects |= {f"screens.{file.stem}": file for file in sorted(MAKE.glob("screens/*.py"))}
    keys = {"data": digest(file for file in DATA.rglob("*") if file.is_file())} | {
        subject: digest(local_sources(source, set()) | input_files(source)) for subject, source in subjects.items()}
    changed = [subject for subject, key in keys.items()
               if record.get(subject, {}).get("key") != key and (not wanted or subject in wanted)]
    # All old files go first, since one may have moved to another subject.
    for gone in set(record) & set(changed) | set(record) - set(keys):
        install(Path(os.devnull), out, record.pop(gone)["files"])
        record_file.write_text(json.dumps(record))
    with ProcessPoolExecutor(max(1, min(4, len(changed))), initializer=keep_memory) as makers:
        folders = {subject: makers.submit(made, subject, keys[subject]) for subject in changed if subject != "data"}
        for folder in as_completed(folders.values()):
            if isinstance(folder.exception(), Fault):
                makers.shutdown(cancel_futures=True)
                sys.exit(f"sample: {folder.exception()}")
        for subject in changed:
            folder = folders[subject].result() if subject in folders else DATA
            files = install(folder, out, record.get(subject, {}).get("files", []))
            if not folder.exists():
                sys.exit(f"sample: other builds took {subject} away; start this one again")
            for other, entry in record.items():
                if other != subject and (twice := set(files) & set(entry["files"])):
                    sys.exit(f"sample: {sorted(twice)[0]} comes from both {other} and {subject}")
            record[subject] = {"key": keys[subject], "files": files}
            record_file.write_text(json.dumps(record))

    for name, target in LINKS.items():
        link = out / name
        link.parent.mkdir(parents=True, exist_ok=True)
        if not link.is_symlink() or os.readlink(link) != target:
            link.unlink(missing_ok=True)
            link.symlink_to(target)


if __name__ == "__main__":
    main()
