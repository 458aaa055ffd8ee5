using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>A component with a single instance, created on first use on a root object that survives every change of scenes.</summary>
/// <typeparam name="T">The class itself.</typeparam>
public abstract class ZoSingletonEngineBehaviour<T> : Component where T : ZoSingletonEngineBehaviour<T>, new()
{
    private static T? _instance;

    public static T Instance
    {
        get
        {
            if (!_instance.IsAlive())
                _instance = GameHost.Current.Scenes.Create(typeof(T).Name).Add<T>(); // wakes it, which also names its object
            return _instance;
        }
    }

    public static bool HasInstance() => _instance.IsAlive();

    public static void Touch() => _ = Instance;

    protected abstract string GetSingletonRuntimeObjectName();

    protected abstract void DoAwake();

    /// <summary>Releases shared things when the instance is destroyed. Not called for a refused second copy.</summary>
    protected virtual void DoDestroy() { }

    protected override void OnWake()
    {
        if (_instance.IsAlive())
        {
            if (_instance != this)
            {
                Object.Destroy();
                ZoDebug.WarnProd("Attempted to add multiple " + typeof(T).FullName + " singletons.", context: this);
            }
            return;
        }

        _instance = (T)this;
        string name = GetSingletonRuntimeObjectName();
        if (Object.Name != name)
            Object.Name = name;
        if (Transform.Parent is not null)
            ZoDebug.LogError("Singleton behaviours must be on root GameObjects so DontDestroyOnLoad can be set on them.  Type=" + GetType().FullName);
        Object.KeepAcrossScenes();
        DoAwake();
    }

    protected sealed override void OnDestroyed()
    {
        if (_instance == this)
            DoDestroy();
    }
}
