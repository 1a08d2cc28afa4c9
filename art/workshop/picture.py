"""Run by art/inspect inside Blender's Python."""
import os
import sys

import bpy
import numpy as np
from mathutils import Vector

here = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
sys.path.insert(0, here)
sys.dont_write_bytecode = True

from workshop.reading import ModelFile  # noqa: E402

content = os.path.join(os.path.dirname(here), "content")
MOMENTS = 8


def blender(points):
    """The game's axes as Blender's, for the picture."""
    points = np.asarray(points, float)
    return np.stack([-points[..., 0], -points[..., 2], points[..., 1]], -1)


def find(name):
    for folder in ("models", "levels"):
        path = os.path.join(content, folder, name + ".glb")
        if os.path.exists(path):
            return ModelFile(path)
    known = sorted(file[:-4] for folder in ("models", "levels") for file in os.listdir(os.path.join(content, folder)))
    sys.exit(f"art/inspect: no model or level named {name}. There are: {', '.join(known)}")


def material(described, cache={}):
    name = described["name"]
    if name not in cache:
        made = cache[name] = bpy.data.materials.new(name)
        made.use_nodes = True
        nodes, links = made.node_tree.nodes, made.node_tree.links
        surface = nodes["Principled BSDF"]
        color, mix = nodes.new("ShaderNodeVertexColor"), nodes.new("ShaderNodeMixRGB")
        color.layer_name = "Col"
        values = described.get("pbrMetallicRoughness", {})
        mix.blend_type, mix.inputs["Fac"].default_value = "MULTIPLY", 1
        mix.inputs["Color2"].default_value = values.get("baseColorFactor", (1, 1, 1, 1))
        links.new(color.outputs["Color"], mix.inputs["Color1"])
        links.new(mix.outputs["Color"], surface.inputs["Base Color"])
        surface.inputs["Metallic"].default_value = values.get("metallicFactor", 1)
        surface.inputs["Roughness"].default_value = values.get("roughnessFactor", 1)
        surface.inputs["Emission"].default_value = (*described.get("emissiveFactor", (0, 0, 0)), 1)
    return cache[name]


def show(shapes, shift=(0, 0, 0)):
    """Puts shapes into the picture and returns the corners of their surroundings."""
    low, high = np.full(3, np.inf), np.full(3, -np.inf)
    for points, normals, triangles, colors, described in shapes:
        points = points + shift
        low, high = np.minimum(low, points.min(0)), np.maximum(high, points.max(0))
        mesh = bpy.data.meshes.new("shape")
        mesh.from_pydata(blender(points).tolist(), [], triangles[:, ::-1].tolist())
        mesh.polygons.foreach_set("use_smooth", np.ones(len(triangles), bool))
        mesh.use_auto_smooth = True
        mesh.normals_split_custom_set_from_vertices(blender(normals).tolist())
        mesh.attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", colors.astype(np.float32).ravel())
        mesh.materials.append(material(described))
        bpy.context.collection.objects.link(bpy.data.objects.new("shape", mesh))
    return low, high


def stage(ground):
    scene = bpy.context.scene
    scene.render.engine = "CYCLES"
    scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.max_bounces = 24, False, 2
    scene.view_settings.view_transform = "Standard"
    world = scene.world = bpy.data.worlds.new("sky")
    world.use_nodes = True
    world.node_tree.nodes["Background"].inputs["Color"].default_value = (0.62, 0.76, 0.95, 1)
    world.node_tree.nodes["Background"].inputs["Strength"].default_value = 0.75
    sun = bpy.data.objects.new("sun", bpy.data.lights.new("sun", "SUN"))
    sun.data.energy, sun.data.color, sun.data.angle = 3.2, (1, 0.93, 0.82), 0.05
    sun.rotation_euler = (0.75, 0.15, 0.6)
    scene.collection.objects.link(sun)
    if ground is not None:
        bpy.ops.mesh.primitive_plane_add(size=400, location=(0, 0, ground))
        floor = bpy.data.materials.new("floor")
        floor.use_nodes = True
        floor.node_tree.nodes["Principled BSDF"].inputs["Base Color"].default_value = (0.33, 0.3, 0.25, 1)
        floor.node_tree.nodes["Principled BSDF"].inputs["Roughness"].default_value = 1
        bpy.context.object.data.materials.append(floor)


def picture(path, eye, target, width, height, angle=None, frame=None):
    """angle: vertical view in degrees; without it a picture without perspective, `frame` metres high."""
    scene = bpy.context.scene
    camera = bpy.data.objects.new("camera", bpy.data.cameras.new("camera"))
    scene.collection.objects.link(camera)
    camera.location = blender(eye)
    camera.rotation_euler = (Vector(blender(target)) - camera.location).to_track_quat("-Z", "Y").to_euler()
    camera.data.clip_start, camera.data.clip_end = 0.01, 1000
    if angle:
        camera.data.sensor_fit, camera.data.angle = "VERTICAL", np.radians(angle)
    else:
        camera.data.type, camera.data.ortho_scale = "ORTHO", frame * max(1, width / height)
    scene.camera = camera
    scene.render.resolution_x, scene.render.resolution_y = width, height
    scene.render.filepath = path
    bpy.ops.render.render(write_still=True)


def choice(model, name):
    """The node to show where a file holds several of a kind (views of a weapon, skins): the one named, or the first."""
    if name:
        return model.named(name)
    kinds = ("ViewHands", "ViewCharacter", "Skin")
    return next((i for i, node in enumerate(model.nodes) if node.get("extras", {}).get("marker") in kinds), None)


def hold(model, pose, weapon):
    """The weapon's shapes where the model holds it."""
    if not weapon:
        return []
    first_person = any(node["name"] == "WeaponPivot" for node in model.nodes)
    pivot = pose[model.named("WeaponPivot" if first_person else "PivotWeapon")]
    root = weapon.named("ViewHands" if first_person else "ViewCharacter")
    placed = weapon.pose()
    placed = [pivot @ np.linalg.inv(placed[root]) @ place for place in placed]
    if first_person:
        # As in the game, magazine and slide take their places, not their turns, from the hands.
        for i, node in enumerate(weapon.nodes):
            follows = {"Magazine": "MagazinePivot", "Slide": "SliderPivot"}.get(node["name"])
            if follows and weapon.below(i, root):
                placed[i][:3, 3] = pose[model.named(follows)][:3, 3]
    else:
        i = next((i for i, node in enumerate(weapon.nodes) if node["name"] == "Magazine" and weapon.below(i, root)), None)
        if i is not None:
            placed[i] = pose[model.named("PivotMagazine")] @ np.linalg.inv(pivot) @ placed[i]
    return weapon.shapes(placed, root)


def main(out, name, clip=None, moment=None):
    name, _, held = name.partition("+")
    name, _, chosen = name.partition("/")
    model, weapon = find(name), find(held) if held else None
    if clip and clip not in model.clips:
        sys.exit(f"art/inspect: {name} has no clip {clip}. There are: {', '.join(model.clips) or 'none'}")
    root = choice(model, chosen)
    bpy.ops.wm.read_factory_settings(use_empty=True)
    files = []

    def shot(*place, **more):
        files.append(os.path.join(out, f"{len(files)}.png"))
        picture(files[-1], *place, **more)

    if name.startswith("hands"):
        # As the player sees them, at some moments of the clip.
        strip = clip and moment is None
        for share in np.arange(MOMENTS) / MOMENTS if strip else [0]:
            bpy.ops.wm.read_factory_settings(use_empty=True)
            material.__defaults__[0].clear()
            stage(None)
            pose = model.pose(clip, model.length(clip) * share if strip else float(moment or 0))
            show(list(model.shapes(pose, root)) + list(hold(model, pose, weapon)), model.clips[clip].get("extras", {}).get("HandPositionOffsetAtZoom", (0, 0, 0)))
            shot((0, 0, 0), (0, 0, 1), width=640 if strip else 1280, height=360 if strip else 720, angle=55)
        return
    if clip and moment is None:
        step = 1.5
        for moment in range(MOMENTS):
            pose = model.pose(clip, model.length(clip) * moment / MOMENTS)
            for turned, row in ((90, 0), (20, 1)):
                spin = spun(turned)
                moved = [(p @ spin.T, n @ spin.T, *rest) for p, n, *rest in list(model.shapes(pose, root)) + list(hold(model, pose, weapon))]
                show(moved, (-step * (moment - (MOMENTS - 1) / 2), -row * 2.4, 0))
        stage(None)
        shot((0, -0.25, 30), (0, -0.25, 0), width=2000, height=820, frame=4.9)
        return
    pose = model.pose(clip, float(moment or 0))
    low, high = show(list(model.shapes(pose, root)) + list(hold(model, pose, weapon)))
    stage(low[1] if high[1] - low[1] > 1 else None)
    centre, size = (low + high) / 2, np.linalg.norm(high - low)
    lying = high[1] - low[1] < high[2] - low[2]
    for angle in (30, 120, 210, 300):
        way = np.array([np.sin(np.radians(angle)), 0.35, np.cos(np.radians(angle))])
        shot(centre + way * size * (1.2 if lying else 1.25), centre, width=800 if lying else 600, height=600 if lying else 800, angle=38)


def spun(degrees):
    c, s = np.cos(np.radians(degrees)), np.sin(np.radians(degrees))
    return np.array([[c, 0, s], [0, 1, 0], [-s, 0, c]])


main(*sys.argv[sys.argv.index("--") + 1:])
