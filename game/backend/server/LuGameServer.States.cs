/*
 * Drives the login and the conflict handling as a state machine. The Monitor loop looks at
 * _gsstate on each step and takes a response, starts a request or schedules a wait. SetState
 * switches at once, while SetNextState parks the machine in WaitNext until Monitor picks up the
 * pending state. Both call OnStateChange before they write the fields, so that requests and
 * responses of the old state are dropped first. Monitor has no case for LoggedIn, so the machine
 * rests there until a call such as HandleGenericErrorResponse moves it. Neither setter leaves
 * Disabled.
 */
using System.Globalization;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

public sealed partial class LuGameServer
{
    private LuGsState _gsstate = LuGsState.Login;
    /// <summary>
    /// Has a meaning of its own only during WaitNext, because SetState makes it equal to _gsstate.
    /// </summary>
    private LuGsState _nextState = LuGsState.Invalid;
    private TimeSpan _waitTimeSpanForNextState;
    /// <summary>
    /// Monitor starts a login only while this is null.
    /// </summary>
    private ZoServerHttpRequest? _loginRequest;
    private ZoServerHttpRequest? _adkConflictRequest;
    private LuGsConflictResponseData? _adkConflictResponse;

    public LuGsState State => _gsstate;

    public bool PlayerHasAdkConflicts => false;
    public bool HasPlayerDataForConflicts => _adkConflictResponse is { IsError: false };
    public LuGsConflictData? PlayerConflictData => _adkConflictResponse?.ConflictData;

    private static TimeSpan LongWait => Settings.GameServerTimeBetweenLoginAttemptsLong.Value;

    /// <summary>Does nothing, because there is no login service.</summary>
    public ZoServerHttpRequest? LoginGameServer(Action<LuGsLoginResponseData>? onLogin)
    {
        // The callback runs before the return. When called from Monitor, OnLogin has therefore
        // already scheduled the next attempt by the time the null result is stored. The text
        // becomes the error of the response, which makes IsError true.
        onLogin?.Invoke(new LuGsLoginResponseData("Not logged into Rave"));
        return null;
    }

    /// <summary>Sends nothing, because without a login there can't be a conflict with another device.</summary>
    public ZoServerHttpRequest? FetchPlayerDataConflicts(Action<LuGsConflictResponseData?> onResponse)
    {
        // OnConflictData treats null like a failed request and schedules another fetch after the
        // long wait.
        onResponse(null);
        return null;
    }

    /// <summary>Starts a new login if the server no longer knows the session. Returns false for any other error.</summary>
    public bool HandleGenericErrorResponse(LuGsResponseData response)
    {
        // Either sign is enough. An answer with errorCode 10 and no message counts, and so does
        // the known message without a code.
        bool isInvalidSession = response.GetErrorMessage() == LuGsResponseData.ServerErrorInvalidSession
            || response.GetErrorCode() == (int)LuGsResponseData.GameServerErrorCode.InvalidSessionKey;
        if (!response.IsError || !isInvalidSession)
            return false;
        // Coming from LoggedIn, this cancels the requests and clears the session at once, before
        // the wait begins.
        SetNextState(LuGsState.Login, Settings.GameServerTimeBetweenLoginAttemptsShort.Value);
        return true;
    }

    public void OnRaveLoginStatusChange(object? sender, EventArgs args)
    {
        // The event is ignored in other states. The change to Login takes the logout branch of
        // OnStateChange, so the old session and the conflict data are dropped.
        if (_gsstate == LuGsState.ConflictsPending)
            SetState(LuGsState.Login);
    }

    public void SetState(LuGsState state)
    {
        if (_gsstate == LuGsState.Disabled)
        {
            LogVerbose("Disabled - preventing state change to " + state);
            return;
        }
        LogVerbose("Changing state: '" + _gsstate + "' ==> '" + state + "'");
        // State still returns the old value while this runs. On a login, the code called from
        // OnStateChange sees Login there, although IsPlayerLoggedIn is already true.
        OnStateChange(_gsstate, state);
        _gsstate = _nextState = state;
    }

    public void SetNextState(LuGsState nextState, TimeSpan wait)
    {
        if (_gsstate == LuGsState.Disabled)
        {
            LogVerbose("Disabled - preventing setting next state to " + nextState);
            return;
        }
        LogVerbose(string.Create(CultureInfo.InvariantCulture, $"Changing state: '{_gsstate}' ==> '{LuGsState.WaitNext}' [{nextState}] in {wait.Seconds} s"));
        // Passes the final target instead of WaitNext, so that the clean-up happens now. When the
        // wait is taken up later, the pair starts with WaitNext, matches no case and does nothing
        // more.
        OnStateChange(_gsstate, nextState);
        (_gsstate, _nextState, _waitTimeSpanForNextState) = (LuGsState.WaitNext, nextState, wait);
    }

    public void StopLoginRequest(string reason)
    {
        // Clearing the response also ends the session, because IsPlayerLoggedIn and the request
        // headers are derived from it.
        _loginRequest?.Cancel(reason);
        (_loginRequest, _loginResponse) = (null, null);
    }

    public void StopConflictRequest(string reason)
    {
        // PlayerConflictData becomes null along with the response.
        _adkConflictRequest?.Cancel(reason);
        (_adkConflictRequest, _adkConflictResponse) = (null, null);
    }

    internal void OnLogin(LuGsLoginResponseData response)
    {
        _loginRequest = null;
        // Stored before SetState, because the change from Login to LoggedIn asserts that there is
        // a response.
        _loginResponse = response;
        if (!response.IsError)
        {
            SetState(LuGsState.LoggedIn);
            return;
        }
        // A failed response must not stay, or Monitor would take it again on the next Login step
        // instead of starting a new attempt.
        _loginResponse = null;
        SetNextState(LuGsState.Login, LongWait);
    }

    /// <summary>
    /// The cases are tried from the top, so the exact pairs have to stay above the general pair
    /// with the same first state.
    /// </summary>
    private void OnStateChange(LuGsState from, LuGsState to)
    {
        if (to == LuGsState.WaitNext)
            return;
        switch (from, to)
        {
            case (LuGsState.Login, LuGsState.Login):
            case (LuGsState.LoggedIn, LuGsState.FetchConflictData):
            // These pairs keep the response that OnConflictData has just stored. The general
            // FetchConflictData case below would delete it.
            case (LuGsState.FetchConflictData, LuGsState.FetchConflictData or LuGsState.ConflictAutoResolve):
            case (LuGsState.ConflictAutoResolve or LuGsState.ConflictsPending, LuGsState.ConflictsPending):
                break;
            case (LuGsState.Login, LuGsState.LoggedIn):
                ZoAssert.AssertIsNotNull(_loginResponse);
                ZoConfigManager.Instance.TryStartFetchConfigs();
                LuPlayerManager.TrySchedulePlayerDataSync(dirtyDataOnly: true, ignoreThrottle: true, suppressSend: false);
                break;
            case (LuGsState.Login, _):
                StopLoginRequest("State change");
                break;
            // Leaving LoggedIn for anything but FetchConflictData counts as a logout, for example
            // when the server rejects the session.
            case (LuGsState.LoggedIn, _):
            case (LuGsState.ConflictAutoResolve or LuGsState.ConflictsPending, LuGsState.Login):
                StopLoginRequest("Logout");
                StopConflictRequest("Logout");
                ZoConfigService.Instance.SetPeer(null);
                break;
            case (LuGsState.FetchConflictData, _):
                StopConflictRequest("State change");
                break;
            case (LuGsState.ConflictAutoResolve or LuGsState.ConflictsPending, _):
                ZoAssert.IsTrue(false, "Unexpected state change");
                break;
        }
    }

    /// <summary>
    /// Runs one step of the loop. The order of the cases matters: a login response that has arrived
    /// is taken before the network is checked, so losing the connection doesn't discard it.
    /// </summary>
    private ZoYieldInstruction Monitor()
    {
        bool isNetworkAvailable = ZoNetwork.Instance.IsNetworkAvailable;
        switch (_gsstate)
        {
            case LuGsState.Login when _loginResponse is { } response:
                OnLogin(response);
                break;
            case LuGsState.Login when !isNetworkAvailable:
                SetNextState(LuGsState.Login, LongWait);
                break;
            case LuGsState.Login when _loginRequest is null:
                _loginRequest = LoginGameServer(OnLogin);
                break;
            case LuGsState.FetchConflictData when !isNetworkAvailable:
                SetNextState(LuGsState.FetchConflictData, LongWait);
                break;
            case LuGsState.FetchConflictData when _adkConflictRequest is null:
                _adkConflictRequest = FetchPlayerDataConflicts(OnConflictData);
                break;
            case LuGsState.ConflictAutoResolve when isNetworkAvailable:
                SetState(LuGsState.ConflictsPending);
                break;
            case LuGsState.ConflictAutoResolve or LuGsState.ConflictsPending:
                SetNextState(_gsstate, LongWait);
                break;
            case LuGsState.WaitNext:
                return GoToNextState();
        }
        return ZoYield.Continue;
    }

    /// <summary>Changes the state first and then waits. Only the seconds of the minute count.</summary>
    private ZoYieldInstruction GoToNextState()
    {
        ZoAssert.IsTrue(_nextState is not (LuGsState.WaitNext or LuGsState.Invalid));
        ZoAssert.IsTrue(_waitTimeSpanForNextState >= TimeSpan.Zero);
        // The state changes before the wait so that the target is visible meanwhile.
        // OnRaveLoginStatusChange, for example, finds ConflictsPending during the wait and can
        // react, which it couldn't do in WaitNext.
        SetState(_nextState);
        int seconds = _waitTimeSpanForNextState.Seconds;
        _waitTimeSpanForNextState = TimeSpan.Zero;
        return ZoYield.WaitForSeconds(seconds);
    }

    private void OnConflictData(LuGsConflictResponseData? response)
    {
        if (response is null or { IsError: true })
        {
            // During a fetch _gsstate is FetchConflictData, so the same request is tried again
            // after the wait.
            SetNextState(_gsstate, LongWait);
            return;
        }
        _adkConflictResponse = response;
        SetState(LuGsState.ConflictAutoResolve);
    }
}
