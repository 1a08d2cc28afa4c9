/*
 * Checks pools of plain objects and pools of scene objects, through what they count, hand out and
 * refuse. The plain pools are built directly; the scene pools go through one PoolManager per test,
 * which files them by id and finds them again for GetItemFromPool. The constructor prepares a
 * world with a template at Views/Spark, and NewPool turns that template into a pool named Spark.
 * Items go back through Dispose or DisposeAny, and the tests then look at parent, position and
 * identity to see what the return changed.
 */
using EngineCore.Pool;

namespace Tests.Core;

public class PoolTests
{
    class Shot : GenericPoolable
    {
        public int Uses,
            Returns;

        public override void Use() => Uses++;

        protected override void PreDispose() => Returns++;
    }

    [Fact]
    public void WhatCameBackLastIsHandedOutFirst()
    {
        GenericPool<Shot> pool = new();
        Shot[] shots = [pool.GetItem(), pool.GetItem(), pool.GetItem()];
        foreach (var shot in shots)
            shot.Dispose();
        // A second return of the same item must change nothing; were it stored twice, the free
        // count would be 4 and two callers could hold one object.
        shots[2].Dispose();

        Assert.Equal(3, pool.FreeItemsCount);
        Assert.Equal([shots[2], shots[1], shots[0]], [pool.GetItem(), pool.GetItem(), pool.GetItem()]);
        Assert.Equal(3, pool.TotalCreatedItemsCount);
        // shots[0] was handed out at the start and again in the assertion above, so two uses, but
        // it was returned once.
        Assert.Equal((2, 1), (shots[0].Uses, shots[0].Returns));
    }

    [Fact]
    public void WithoutPoolingNothingIsKept()
    {
        GenericPool<Shot> pool = new();
        // Even the preload of 1 leaves nothing behind: after one item is taken and returned the
        // free count is 0.
        pool.Init(new() { Pooling = false, PreloadCount = 1 });
        pool.GetItem().Dispose();
        Assert.Equal(0, pool.FreeItemsCount);
    }

    class View : Component
    {
        public int Wakings;

        protected override void Woken() => Wakings++;
    }

    readonly World _world;
    readonly PoolManager _pools = new();

    public PoolTests()
    {
        Host host = new();
        host.Library.AddTemplate(
            "Views/Spark",
            spark =>
            {
                // A position unlike both zero and the hiding place, so that a test can tell a
                // freshly made copy from one that lay in the pool.
                spark.Transform.LocalPosition = new(1, 2, 3);
                spark.Add<View>();
            }
        );
        _world = new(host);
    }

    /// <summary>
    /// The id is fixed, so a second call within one test throws; WrongUseIsTold relies on that.
    /// </summary>
    EngineObjectsPool<View> NewPool(int preload = 0, Transform? root = null) =>
        _pools.CreatePool<View, EngineObjectsPool<View>>(
            "Spark",
            new EnginePoolSettings
            {
                Context = _world.Resources.Load<View>("Views/Spark"),
                Root = root,
                PreloadCount = preload,
            }
        );

    [Fact]
    public void SceneObjectsHideHighAboveTheirRootAndStayActive()
    {
        var root = _world.Create("Pool").Transform;
        var pool = NewPool(preload: 2, root);
        Assert.Equal((2, 2), (pool.FreeItemsCount, root.Children.Count));
        Assert.All(root.Children, child => Assert.Equal(new Vector3(0, 100000, 0), child.LocalPosition));

        var view = _pools.GetItemFromPool<View>("Spark");
        // Takes the second preloaded item, so the next request finds the pool empty and has to
        // make a copy, which shows the template's own position.
        _pools.GetItemFromPool<View>("Spark");
        var made = _pools.GetItemFromPool<View>("Spark");
        Assert.Equal(new Vector3(1, 2, 3), made.Transform.LocalPosition);

        var hand = _world.Create("Hand").Transform;
        hand.Position = new(5, 5, 5);
        // Under a parent standing elsewhere, the view has lost both its pool parent and its local
        // position, so the return has to restore both.
        view.Transform.SetParent(hand);
        EnginePoolableObject.DisposeAny(view.Object);

        Assert.Equal((root, new Vector3(0, 100000, 0), true), (view.Transform.Parent, view.Transform.LocalPosition, view.IsRunning));
        Assert.Same(view, _pools.GetItemFromPool<View>("Spark"));
        // Hiding by distance leaves the object active, so being returned and reused does not wake
        // the component a second time.
        Assert.Equal(1, view.Wakings);
    }

    [Fact]
    public void AnItemThatWentDownWithItsSceneIsNotHandedOut()
    {
        var pool = NewPool();
        var lost = pool.GetItem(out var poolable);
        poolable.Dispose();
        // The item dies while it lies free in the pool, so the next request has to pass over it
        // and still deliver a living one.
        lost.Object.Destroy();
        Assert.True(pool.GetItem().Exists());

        var unpooled = _pools
            .CreatePool<View, EngineObjectsPool<View>>(
                "Once",
                new EnginePoolSettings { Context = _world.Resources.Load<View>("Views/Spark"), Pooling = false }
            )
            .GetItem(out poolable);
        poolable.Dispose();
        Assert.False(unpooled.Exists());
    }

    [Fact]
    public void APoolOutlivesTheSceneOfItsRoot()
    {
        var root = _world.Create("Pool").Transform;
        var pool = NewPool(root: root);
        pool.GetItem(out var lost);
        var kept = pool.GetItem(out var poolable);
        // Detached from the root, this item survives the destruction below, while the other one
        // goes down with it.
        kept.Transform.SetParent(null);
        root.Object.Destroy();

        lost.Dispose();
        Assert.Equal(0, pool.FreeItemsCount);
        // Its root is gone, yet the item is still kept; it just ends up without a parent.
        poolable.Dispose();
        Assert.Same(kept, pool.GetItem());
        Assert.Null(kept.Transform.Parent);
        Assert.Null(pool.GetItem().Transform.Parent);
    }

    [Fact]
    public void WrongUseIsTold()
    {
        var pool = NewPool();
        Assert.Equal("Pool with id Spark already registered", Assert.Throws<PoolManagerException>(() => NewPool()).Message);
        Assert.Same(pool, _pools.GetPool<View>("Spark"));
        Assert.Equal(
            "Missing pool with id: Smoke in PoolManager",
            Assert.Throws<PoolManagerException>(() => _pools.GetItemFromPool<View>("Smoke")).Message
        );
        Assert.StartsWith(
            "Pool cast exception. Pool with id Spark isn't pool of type Shot",
            Assert.Throws<PoolException>(() => _pools.GetItemFromPool<Shot>("Spark")).Message
        );

        // Settings without a context make creation fail. The cause is wrapped as the inner
        // exception, and the id must stay unregistered.
        var error = Assert.Throws<PoolException>(() => _pools.CreatePool<View, EngineObjectsPool<View>>("Smoke", new EnginePoolSettings()));
        Assert.Equal("Pool context is NULL", error.InnerException!.Message);
        Assert.False(_pools.ExistPool("Smoke"));

        Assert.Throws<PoolableException>(() => EnginePoolableObject.DisposeAny(null));
        Assert.Throws<PoolableException>(() => EnginePoolableObject.DisposeAny("text"));
    }
}
