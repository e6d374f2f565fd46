namespace Ostrevia.Game;

/// <summary>
/// An effect on the map, such as dust, a firework or a bright frame. The <see cref="IVfxSystem"/> lends it, and it is invisible until it plays.
/// </summary>
public interface IVfx
{
    /// <summary>The node that holds the effect. It can be added to any other node.</summary>
    Node3D Transform { get; }

    void Play();

    // Nothing in the game uses the method below.
    void Stop();
}

/// <summary>Lends effects by the keys of their assets.</summary>
public interface IVfxSystem
{
    /// <summary>Lends an effect. Dispose of the loan to return it. Null when there is no such effect.</summary>
    PooledInstance<IVfx>? GetEffect(string effect, out IVfx? vfx);
}

public sealed class VfxSystem(Node root) : IVfxSystem
{
    readonly Dictionary<string, Pool<IVfx>> _effectsPool = [];

    public PooledInstance<IVfx>? GetEffect(string effect, out IVfx? vfx)
    {
        vfx = null;
        if (!_effectsPool.TryGetValue(effect, out var pool))
        {
            if (Assets.Build<Node3D>(effect) is not { } first) return null;
            first.Destroy();
            _effectsPool[effect] = pool = new(() => new Vfx(root, effect), static vfx => ((Vfx)vfx).Prepare(), static vfx => ((Vfx)vfx).Release());
        }

        return pool.Get(out vfx);
    }

    sealed class Vfx(Node root, string effect) : IVfx
    {
        public Node3D Transform { get; private set; } = Assets.Build<Node3D>(effect)!;

        public void Play()
        {
            Transform.Active = false;
            Transform.Active = true;
        }

        public void Stop() => Transform.Active = false;

        /// <summary>Builds the effect anew if it is gone. This happens when the node to which it was added was destroyed.</summary>
        public void Prepare()
        {
            if (!Transform.Exists) Transform = Assets.Build<Node3D>(effect)!;
            Release();
        }

        public void Release()
        {
            if (!Transform.Exists) return;
            Transform.Active = false;
            root.Add(Transform);
        }
    }
}

public static class VfxInstaller
{
    public static void AddVfxSystem(this ServicesSystem services) => services.Add<IVfxSystem>(
        new VfxSystem(services.Get<IMainScene>().World.Add(new Node3D { Name = "vfx_root" })));
}
