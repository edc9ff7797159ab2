using System.Text;

namespace Game;

/// <summary>The result of a request. Status is the HTTP status. If no answer came, Status is 0 and Error tells the reason.</summary>
public readonly record struct WebReply(int Status, byte[] Content, string Error = "")
{
    public WebReply(int status, string text, string error = "") : this(status, Encoding.UTF8.GetBytes(text), error) { }

    public string Text => Encoding.UTF8.GetString(Content).TrimStart('\uFEFF');

    public bool IsSuccess => Status is >= 200 and < 300;
}

public interface IWeb
{
    /// <param name="body">JSON for a POST request; null sends a GET request</param>
    Task<WebReply> Send(string address, string? body, float timeOut);

    Task<WebReply> Send(string address, string? body, float timeOut, string token) => Send(address, body, timeOut);
}

/// <summary>Sends requests to servers.</summary>
public static class Web
{
    static readonly PerProcess<IWeb> line = new(static () => new HttpWeb());

    /// <summary>The object that sends all requests. Tests replace it with a simulation.</summary>
    public static IWeb Line
    {
        get => line.Value;
        set => line.Value = value;
    }

    public static Task<WebReply> Get(string address, float timeOut) => line.Value.Send(address, null, timeOut);
    public static Task<WebReply> Get(string address, float timeOut, string token) => line.Value.Send(address, null, timeOut, token);
    public static Task<WebReply> Post(string address, string body, float timeOut) => line.Value.Send(address, body, timeOut);
}

sealed class HttpWeb : IWeb
{
    /// <summary>In bytes. The limit keeps a server from filling the memory.</summary>
    const int LongestReply = 64 << 20;

    static readonly HttpClient client = new() { MaxResponseContentBufferSize = LongestReply };

    public Task<WebReply> Send(string address, string? body, float timeOut) => Send(address, body, timeOut, "");

    public async Task<WebReply> Send(string address, string? body, float timeOut, string token)
    {
        using var tooLate = new CancellationTokenSource(TimeSpan.FromSeconds(timeOut));
        try
        {
            using var request = new HttpRequestMessage(body == null ? HttpMethod.Get : HttpMethod.Post, address);
            if (request.RequestUri is { IsAbsoluteUri: true, Scheme: "http", IsLoopback: false })
                return new(0, "", "Requests to other machines must use https: otherwise strangers could read them.");
            if (body != null)
            {
                request.Content = new StringContent(body, Encoding.UTF8, "application/json");
                request.Headers.Accept.Add(new("application/json"));
            }
            if (token.Length > 0) request.Headers.Authorization = new("Bearer", token);
            using var reply = await client.SendAsync(request, tooLate.Token);
            return new((int)reply.StatusCode, await reply.Content.ReadAsByteArrayAsync(tooLate.Token));
        }
        // An invalid address throws one of the last three exceptions.
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException
            or UriFormatException or InvalidOperationException or NotSupportedException)
        {
            return new(0, "", error.Message);
        }
    }
}
