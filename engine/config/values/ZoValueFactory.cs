namespace Zorlane.Engine.Config;

/// <summary>The base of the registry that creates values by their class without searching for constructors.</summary>
public abstract class ZoValueFactory
{
    public const string GeneratedClassName = "ZoGeneratedValueFactory";
    public const string GeneratedClassNamespace = "Zorlane.Engine.Config.Generated";

    private static ZoValueFactory? _instance;
    private static bool _triedCreateInstance;

    protected Dictionary<Type, Func<ZoValue>> Cache { get; } = [];

    /// <summary>The game's registry, or null if it has none. It is searched for only once.</summary>
    public static ZoValueFactory? GetFactory()
    {
        if (_instance is not null || _triedCreateInstance)
            return _instance;

        _triedCreateInstance = true;
        var type = Type.GetType(GeneratedClassNamespace + "." + GeneratedClassName + ", Assembly-Brevix");
        if (type?.GetConstructor([]) is { } constructor && constructor.Invoke(null) is ZoValueFactory factory)
        {
            factory.Initialize();
            _instance = factory;
        }
        return _instance;
    }

    public ZoValue? Get(Type type) => Cache.GetValueOrDefault(type)?.Invoke();

    /// <summary>Fills the cache with a constructor for every class.</summary>
    public abstract void Initialize();
}
