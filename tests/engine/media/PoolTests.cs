using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

public sealed class PoolTests : MediaTest
{
    private ZoPrefabPoolManager _manager = null!;
    private SceneObject _gem = null!;
    private SceneObject _spark = null!;
    private Transform _board = null!;

    private protected override void Prepare(PackageFolder package) => package
        .Add("Assets/Spark.prefab", """{ "ZoPoolablePrefab": { "_tag": "Spark", "_autoPoolPrefab": true }, "ZoPooledObject": {} }""")
        .Add("Assets/Gem.prefab", """
            { "scale": 2, "ZoPoolablePrefab": { "_tag": "Gem" }, "ZoPooledObject": { "_cacheChildren": true, "_cacheTransformProperties": true, "_cacheSpriteRendererColor": true },
              "children": [ { "name": "Art", "at": [0, 1], "Picture": {} },
                            { "name": "Burst", "active": false, "ZoSpawnPrefab": { "_prefab": "Spark.prefab", "returnToPoolOnDisable": true, "_instancesPooledPerParent": 0.4 } } ] }
            """)
        .Add("Assets/Few.prefab", """{ "ZoPoolablePrefab": { "_tag": "Few", "_maxPoolSize": 2 } }""");

    [SetUp]
    public void MakeManager()
    {
        _manager = Test.Host.Scenes.Create("Pools").Add<ZoPrefabPoolManager>();
        _board = Test.Host.Scenes.Create("Board").Transform;
        (_gem, _spark) = (Load<SceneObject>("Gem.prefab"), Load<SceneObject>("Spark.prefab"));
    }

    private static Transform Child(SceneObject of, int index) => of.Transform.Children[index];

    [Test]
    public void AUsedCopyComesBackAsGoodAsNew()
    {
        var gem = _manager.GetFromPool(_gem, _board);
        Assert.That((gem.Transform.Parent, gem.Transform.LocalPosition, gem.Transform.LocalScale.X), Is.EqualTo((_board, Vector3.Zero, 2f)));
        Child(gem, 0).LocalPosition = default;
        Child(gem, 0).Object.Get<Picture>()!.Alpha = 0f;
        Child(gem, 0).Object.Active = false;
        Child(gem, 1).Object.Active = true;
        Assert.That(Child(gem, 1).Children, Has.Count.EqualTo(1), "the spark is there at once");

        _manager.ReturnToPool(gem);
        _manager.ReturnToPool(gem);
        Assert.That((gem.Transform.Parent == _board, _manager.GetPoolSize(_gem)), Is.EqualTo((false, 0)));
        Step(5);
        Assert.That((_manager.GetPoolSize(_gem), _manager.GetPoolSize(_spark)), Is.EqualTo((1, 1)));
        Assert.That(_manager.GetFromPool(_gem, _board), Is.SameAs(gem));
        Assert.That((Child(gem, 0).LocalPosition.Y, Child(gem, 0).Object.Get<Picture>()!.Alpha), Is.EqualTo((1f, 1f)));
        Assert.That((Child(gem, 0).Object.Active, Child(gem, 1).Object.Active, Child(gem, 1).Children.Count), Is.EqualTo((true, false, 0)));
    }

    [Test]
    public void TheNextScreensManagerStaysWhenTheOldOneGoes()
    {
        var next = Test.Host.Scenes.Create("Next").Add<ZoPrefabPoolManager>();
        _manager.Object.Destroy();
        Step();
        Assert.That(ZoPrefabPoolManager.Shared, Is.SameAs(next));
    }

    [Test]
    public void ManyComeBackTogether()
    {
        var gems = new List<SceneObject>();
        for (int i = 0; i < 60; i++)
            gems.Add(_manager.GetFromPool(_gem, _board));
        _manager.CreatePrefabPool(_gem, numToPool: 30, autoPoolMax: 0);
        gems.ForEach(_manager.ReturnToPool);
        Step(4);
        Assert.That(_manager.GetPoolSize(_gem), Is.EqualTo(30 + ZoPrefabPoolManager.PrefabQueueBatchSize).Or.EqualTo(62));
        Step(6);
        Assert.That(_manager.GetPoolSize(_gem), Is.EqualTo(62), "the pool keeps as many as it may");
    }

    [Test]
    public void PoolsAreFilledWithWhatAppearsInTheirCopies()
    {
        var pool = _manager.CreatePrefabPool(_gem, numToPool: 10, autoPoolMax: 0);
        Assert.That((pool.Count, pool.MaxSize, _manager.GetPoolSize(_spark)), Is.EqualTo((10, 20, 4)));
        _manager.PoolPrefabs(_gem, numToPool: 15, autoPoolMax: 0);
        Assert.That((pool.Count, pool.MaxSize), Is.EqualTo((25, 50)));
        _manager.TrimPrefabs(_gem, 3);
        Assert.That((pool.Count, pool.MaxSize), Is.EqualTo((3, 6)));
    }

    [Test]
    public void AFixedPoolDestroysWhatIsTooMuch()
    {
        var few = Load<SceneObject>("Few.prefab");
        var pool = _manager.CreatePrefabPool(few, numToPool: 5, autoPoolMax: 0);
        var taken = new[] { pool.Get(), pool.Get(), pool.Get() };
        Assert.That((pool.CreatedCount, pool.SavedCount), Is.EqualTo((3, 2)));
        foreach (var instance in taken)
            _manager.ReturnToPool(instance);
        Step(5);
        Assert.That((pool.Count, pool.OverflowCount, taken[2].IsAlive()), Is.EqualTo((2, 1, false)));
    }

    [Test]
    public void ASpawnerThatIsSwitchedOnAgainKeepsWhatItHas()
    {
        var burst = Child(_manager.GetFromPool(_gem, _board), 1);
        burst.Object.Active = true;
        var spark = burst.Children[0];
        burst.Object.Active = false;
        burst.Object.Active = true;
        Step(3);
        Assert.That(burst.Children, Is.EqualTo(new[] { spark }));

        burst.Object.Active = false;
        Step(6);
        Assert.That((burst.Children.Count, _manager.GetPoolSize(_spark)), Is.EqualTo((0, 1)));
    }

    [Test]
    public void ClearedPoolsAreMadeAnew()
    {
        _manager.CreatePrefabPool(_gem, numToPool: 2, autoPoolMax: 0);
        ZoObjectPool.ClearAll();
        Assert.That(_manager.DoesPoolExist(_gem), Is.False);
        Assert.That(_manager.GetFromPool(_gem, _board).IsAlive(), Is.True);
    }
}
