namespace Zorlane.Engine.Core;

/// <summary>Starts loops: the master runner, a state, or a component.</summary>
public interface IZoLoopRunner : IDisposable
{
    void StartController(ZoLoopController controller, ZoLoopPhase phase);
    ZoLoopHandleCreator StartLoop(ZoCoroutine coroutine, string loopTag, bool immediateFirstStep, ZoLoopPhase phase);
    ZoLoopHandleCreator StartLoop(ZoSwitchLoop action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase);
    ZoLoopHandleCreator StartLoop(ZoUpdateLoop action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase);
}
