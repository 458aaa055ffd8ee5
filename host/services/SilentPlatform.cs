namespace Zorlane.Host;

internal sealed class SilentPlatform : IPlatform
{
    public Reachability Reachability => Reachability.Local;

    public void Vibrate(Haptic kind)
    {
    }

    public void Share(string title, string subject, string text)
    {
    }

    public void OpenAddress(string webAddress)
    {
    }

    public int FindIcon(string className, string icon) => 0;
}
