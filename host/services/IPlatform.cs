namespace Zorlane.Host;

public interface IPlatform
{
    Reachability Reachability { get; }
    void Vibrate(Haptic kind);
    void Share(string title, string subject, string text);
    void OpenAddress(string webAddress);
    int FindIcon(string className, string icon);
}
