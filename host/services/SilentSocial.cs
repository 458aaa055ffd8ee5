namespace Zorlane.Host;

internal sealed class SilentSocial : ISocial
{
    public bool IsReady { get; private set; }

    public void Start(Action ready)
    {
        IsReady = true;
        ready();
    }

    public void ActivateApp()
    {
    }
}
