namespace Game;

/// <summary>Tells the time. Players can change the clock of their device, but not the time of a real server.</summary>
public interface ITimeServer
{
    /// <summary>Returns the present time in Unix seconds. If the server does not answer, this method throws or returns a number below 1.</summary>
    Task<int> Ask();
}

/// <summary>Answers with the device's clock.</summary>
public sealed class LocalTimeServer : ITimeServer
{
    public const float AnswerSeconds = 0.2f;

    public async Task<int> Ask()
    {
        await Wait.RealSeconds(AnswerSeconds);
        return (int)Clock.UnixSeconds;
    }
}

/// <summary>Gets the time from the studio's server, which answers only if the request contains the right token.</summary>
public sealed class StudioTimeServer(string host, string token) : ITimeServer
{
    const float TimeOut = 3;

    public async Task<int> Ask()
    {
        var reply = await Web.Get($"{host}/mobile/info", TimeOut, token);
        return reply.Status == 200 && PlainJson.Read<MarrowindServerTime>(reply.Text) is { } answer ? answer.ts_int : -1;
    }

    public sealed class MarrowindServerTime
    {
        public int ts_int = -1;
    }
}
