using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A world's cameras, lights and renderers. The lists are valid until one is added or removed.</summary>
public sealed class Visuals
{
    readonly World _world;
    readonly List<Camera> _cameras = [];
    readonly List<Camera> _drawing = [];
    readonly List<Light> _lights = [];
    readonly List<Sky> _skies = [];
    readonly List<VirtualCamera> _virtualCameras = [];
    readonly List<Renderer> _renderers = [];

    internal Visuals(World world) => _world = world;

    /// <summary>
    /// The cameras that draw now, in their order. Those that need a target and have none are left out, and so are those whose picture is
    /// hidden behind a canvas element that covers the window.
    /// </summary>
    public ReadOnlySpan<Camera> Cameras
    {
        get
        {
            _drawing.Clear();
            foreach (var camera in _cameras)
            {
                if (camera.NeedsTarget && camera.Target is null || _world.CanvasPicture.Hides(camera.Target))
                    continue;
                var place = _drawing.Count;
                while (place > 0 && _drawing[place - 1].DrawOrder > camera.DrawOrder)
                    place--;
                _drawing.Insert(place, camera);
            }
            return CollectionsMarshal.AsSpan(_drawing);
        }
    }

    /// <summary>The lights that shine now.</summary>
    public ReadOnlySpan<Light> Lights => CollectionsMarshal.AsSpan(_lights);

    /// <summary>The sky that was enabled last, or null.</summary>
    public Sky? Sky => _skies.Count > 0 ? _skies[^1] : null;

    /// <summary>All renderers that are enabled, seen or not, in no order.</summary>
    public ReadOnlySpan<Renderer> Renderers => CollectionsMarshal.AsSpan(_renderers);

    /// <summary>The virtual camera of the highest priority; of several, the one that got it last. Null if there is none.</summary>
    public VirtualCamera? LiveVirtualCamera
    {
        get
        {
            VirtualCamera? live = null;
            foreach (var camera in _virtualCameras)
                if (live is null || camera.Priority >= live.Priority)
                    live = camera;
            return live;
        }
    }

    internal void Add(VirtualCamera camera) => _virtualCameras.Add(camera);

    internal void Remove(VirtualCamera camera) => _virtualCameras.Remove(camera);

    internal void Raise(VirtualCamera camera)
    {
        Remove(camera);
        Add(camera);
    }

    internal void Add(Camera camera) => _cameras.Add(camera);

    internal void Remove(Camera camera)
    {
        _cameras.Remove(camera);
        // Without a window the list may never be refilled, and would keep the camera's scene in memory.
        _drawing.Remove(camera);
    }

    internal void Add(Light light) => _lights.Add(light);

    internal void Remove(Light light) => _lights.Remove(light);

    internal void Add(Sky sky) => _skies.Add(sky);

    internal void Remove(Sky sky) => _skies.Remove(sky);

    internal void Add(Renderer renderer)
    {
        renderer.IndexInVisuals = _renderers.Count;
        _renderers.Add(renderer);
    }

    internal void Remove(Renderer renderer)
    {
        var last = _renderers[^1];
        last.IndexInVisuals = renderer.IndexInVisuals;
        _renderers[last.IndexInVisuals] = last;
        _renderers.RemoveAt(_renderers.Count - 1);
    }
}
