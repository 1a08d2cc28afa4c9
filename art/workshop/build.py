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
for name in wanted or names:
    piece = importlib.import_module("pieces." + name)
    # A name that ends with a slash is a folder of files.
    path = os.path.join(content, piece.NAME + ("" if piece.NAME.endswith("/") else ".glb"))
    os.makedirs(os.path.dirname(path), exist_ok=True)
    piece.build(path)
    size = sum(os.path.getsize(path + file) for file in os.listdir(path)) if os.path.isdir(path) else os.path.getsize(path)
    print(f"{name}: {os.path.relpath(path, os.path.dirname(content))}, {size // 1024} KB")
