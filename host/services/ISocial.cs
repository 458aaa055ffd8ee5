namespace Zorlane.Host;

public interface ISocial
{
    bool IsReady { get; }
    void Start(Action ready);
    void ActivateApp();
}
