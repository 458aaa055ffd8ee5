/*
 * Tests the game server client: its login attempts, its session, the request for the oldest build,
 * and the reading of answers. Two tests let a LuGameServer run against a LoopbackServer and check
 * what that server heard. The others pass text straight to the response classes through Decode or
 * DecodeText, without needing a reply. The base class creates a new host before each test, and
 * BeginSession then steps it before a client exists.
 */
using System.Linq;
using System.Net;
using Lumbrel.Backend;
using Zorlane.Engine.Storage;
using Zorlane.Engine.Tests;

namespace Lumbrel.Tests.Backend;

public sealed class GameServerTests : BackendTest
{
    [SetUp]
    public void BeginSession() => _host.Step(2);

    [Test]
    public void TriesTheLoginAgainAndAgainAndSendsNothing()
    {
        using var server = new LoopbackServer(_ => Reply.Text("{}"));
        var client = new LuGameServer(server.Url);
        // 31 steps of 0.25 s are 7.75 s. That covers the first attempt and the one 5 s later, but
        // not a third at 10 s.
        _host.Step(frames: 31, seconds: 0.25);
        Assert.That(_host.Lines.Count(static line => line.Contains("'Login' ==> 'WaitNext' [Login] in 5 s")), Is.EqualTo(2));
        // Tuple elements are evaluated from left to right, so the out variable is set before it is
        // read as the third element.
        Assert.That((client.IsPlayerLoggedIn, client.CanSendToSessionEndpoint(out string error), error), Is.EqualTo((false, false, "Player is not logged in")));
        Assert.That(client.GetCommonHttpHeaders().Keys, Is.EqualTo(new[] { "Device-Id" }));
        Assert.That(server.Heard, Is.Empty);
    }

    [Test]
    public void ASessionLastsUntilTheServerForgetsIt()
    {
        var client = new LuGameServer("http://127.0.0.1:1/");
        var login = new LuGsLoginResponseData(error: null);
        login.DecodeText("""{ "sessionId": 12, "sessionKey": "key" }""");
        client.OnLogin(login);
        // The comparison includes the order of the headers. The session adds four to the Device-Id
        // that is sent without one.
        Assert.That(client.GetCommonHttpHeaders().Keys, Is.EqualTo(new[] { "Device-Id", "sessionId", "sessionKey", "Version", "Accept-Language" }));

        var answer = new LuGsSyncResponseData(error: null);
        // An answer without an error code must be left alone. Code 10 is then handled as an
        // invalid session key, which ends the session and puts the client back into WaitNext.
        Assert.That(client.HandleGenericErrorResponse(answer), Is.False);
        answer.DecodeText("""{ "errorCode": 10 }""");
        Assert.That((client.HandleGenericErrorResponse(answer), answer.ErrorString), Is.EqualTo((true, "errorCode=InvalidSessionKey")));
        Assert.That((client.State, client.IsPlayerLoggedIn), Is.EqualTo((LuGsState.WaitNext, false)));
    }

    /// <summary>
    /// Only a whole number that fits replaces the 7 set beforehand; 99999999999 is beyond 32 bits.
    /// A 404 also keeps the 7, but logs no error of this class.
    /// </summary>
    [TestCase("123", 200, 123, "")]
    [TestCase("12a", 200, 7, "Could not parse value returned by login/getMinimumBuild/v1; Data=12a")]
    [TestCase("99999999999", 200, 7, "Could not parse value returned by login/getMinimumBuild/v1")]
    [TestCase("", 200, 7, "Invalid data returned by login/getMinimumBuild/v1")]
    [TestCase("<html>", 404, 7, "")]
    public void LearnsTheOldestBuildOnceInAWhile(string body, int status, int expected, string error)
    {
        using var server = new LoopbackServer(_ => Reply.Text(body, status));
        var client = new LuGameServer(server.Url + "live/") { MinBuildNumber = 7 };
        client.RequestMinBuildNumber();
        // The second call comes too soon to send anything, so the server hears a single request.
        client.RequestMinBuildNumber();
        ZoNetwork.Instance.Transfers.Wait();
        _host.Step(2);
        Assert.That(client.MinBuildNumber, Is.EqualTo(expected));
        Assert.That(server.Heard.Select(heard => heard.Path), Is.EqualTo(new[] { "/live/login/getMinimumBuild/v1" }));
        Assert.That(_host.Errors.Where(static line => line.Contains("LuGameServer")), error.Length == 0 ? Is.Empty : Has.One.Contains("LuGameServer: " + error));
    }

    /// <summary>
    /// A body can be an error even with status 200, and often without a text, so IsError has to be
    /// checked and not ErrorString. With status 500, "{}" gives the name of the status, while the
    /// empty body with 404 gives the message of the exception.
    /// </summary>
    [TestCase("{}", 200, false, null)]
    [TestCase("{}", 500, true, "InternalServerError")]
    [TestCase("""{ "errorMessage": "no" }""", 200, true, "no")]
    [TestCase("<html>Welcome</html>", 200, true, null)]
    [TestCase("[[[[", 200, true, null)]
    [TestCase("[1]", 200, true, null)]
    [TestCase("""{ "sessionId": "text", "details": 5 }""", 200, true, null)]
    [TestCase("", 404, true, "The server answered 404.")]
    public void WhatIsNoAnswerIsAnError(string body, int status, bool isError, string? error)
    {
        var http = new ZoServerHttpResponse(
            status < 400 ? null : new WebException($"The server answered {status}."), System.Text.Encoding.UTF8.GetBytes(body), (HttpStatusCode)status, headers: null);
        var answer = new LuGsLoginResponseData(error: null);
        answer.Decode(http);
        Assert.That((answer.IsError, answer.ErrorString), Is.EqualTo((isError, error)));
        var profile = new LuGsSyncResponseData(error: null);
        profile.Decode(http);
        Assert.That(profile.IsError, Is.EqualTo(isError));
    }

    [Test]
    public void TheOnlyPlayedProfileResolvesAConflict()
    {
        // The quotes carry backslashes because the profile is itself a string inside the JSON of
        // an entry.
        const string played = """{ \"PuzzlesCompleted\": 3 }""";
        string Entry(string profile, string date) => $$"""{ "version": 1, "lastUpdated": "{{date}}", "escapedPlayerDataJson": "{{profile}}" }""";
        LuGsConflictData Read(string entries)
        {
            var answer = new LuGsConflictResponseData(error: null);
            answer.DecodeText($$"""{ "escapedPlayerDataJsonByADK": {{entries}} }""");
            return answer.ConflictData!;
        }

        // Only "a" and "b" are kept: "../c" is dropped for its name and "d" because it is no
        // object. The dates of the two are the same day, once in milliseconds since 1970 and once
        // as text.
        var data = Read($$"""{ "a": {{Entry(played, "1577836800000")}}, "b": {{Entry("{}", "2020-01-01")}}, "../c": {{Entry(played, "")}}, "d": 5 }""");
        Assert.That((data.Count, data.CountWithPlayerData), Is.EqualTo((2, 1)));
        Assert.That(data.GetAutoResolveConflictEntry(LuPlayerManager.CurrentPlayer.PlayerId), Is.SameAs(data["a"]));
        Assert.That(data.Values.Select(static entry => entry.LastUpdated), Is.All.EqualTo(new DateTime(2020, 1, 1)));
        // Two played profiles leave no clear choice, so the result is null.
        Assert.That(Read($$"""{ "a": {{Entry(played, "")}}, "b": {{Entry(played, "")}} }""").GetAutoResolveConflictEntry(null), Is.Null);
        Assert.That(Read("[]"), Is.Null);
        // The number is the smallest 64-bit integer, far outside the range of DateTime.
        Assert.That(Read($$"""{ "a": {{Entry(played, "-9223372036854775808")}} }""")["a"].LastUpdated.Year, Is.GreaterThan(2020), "no time: now");
    }
}
