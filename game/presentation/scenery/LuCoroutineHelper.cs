using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Runs routines for code that has no component of its own.</summary>
public sealed class LuCoroutineHelper : Component
{
    private static LuCoroutineHelper? _instance;

    public static LuCoroutineHelper Instance
    {
        get
        {
            if (!_instance.IsAlive())
                _instance = GameHost.Current.Scenes.Create("SimpleCoroutine").Add<LuCoroutineHelper>();
            return _instance;
        }
    }

    public void StartCoroutine(IEnumerator<Wait> routine) => Run(routine);
}
