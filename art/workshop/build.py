"""Run by art/build inside Blender's Python."""
import importlib
import os
import sys

here = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
sys.path.insert(0, here)
sys.dont_write_bytecode = True
content = os.path.join(os.path.dirname(here), "content")
wanted = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []

names = sorted(name[:-3] for name in os.listdir(os.path.join(here, "pieces")) if name.endswith(".py"))
unknown = [name for name in wanted if name not in names]
if unknown:
    sys.exit(f"art/build: no piece named {', '.join(unknown)}. There are: {', '.join(names)}")
pieces = {name: importlib.import_module("pieces." + name) for name in wanted or names}
# Pictures come last, because they are taken of the finished models.
for name, piece in sorted(pieces.items(), key=lambda entry: entry[1].NAME.startswith("pictures/")):
    # A name that ends with a slash is a folder of files.
    path = os.path.join(content, piece.NAME + ("" if piece.NAME.endswith("/") else ".glb"))
    os.makedirs(os.path.dirname(path), exist_ok=True)
    piece.build(path)
    files = [os.path.join(at, file) for at, _, names_ in os.walk(path) for file in names_] if os.path.isdir(path) else [path]
    size = sum(map(os.path.getsize, files))
    print(f"{name}: {os.path.relpath(path, os.path.dirname(content))}, {size // 1024} KB")
