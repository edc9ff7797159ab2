namespace Game;

public enum TimerFormat
{
    SECONDS = 0,
    MINUTES = 1,
    HOURS = 2,
    DAYS = 3,

    /// <summary>The two largest units, such as "1h 24m".</summary>
    MAJOR_MINOR = 4,
}

/// <summary>Shows a countdown in its label. The countdown goes on while the computer sleeps.</summary>
public sealed class UITextTimer : Component
{
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    const float UnitSizeShare = 0.8f;

    public TimerFormat format = TimerFormat.MINUTES;

    /// <summary>
    /// The label's text, with placeholders for the time: [D], [H], [M] and [S], or [MJ] and [MN] for the two largest units. If it is empty,
    /// <see cref="format"/> alone decides the text.
    /// </summary>
    public string formattingString = "";

    /// <summary>The colour of the number in texts such as "3 days". If it is empty, the number has the label's colour.</summary>
    public string colorCustomDaysNumber = "";

    string compositeFormat = "";
    bool daysAsWord;
    double remaining;
    int lastShownSeconds, sleptBefore;
    bool isRunning;

    public event Action? OnTimerUp;

    Label? Label => Get<Label>();

    public void InitTimer(int seconds)
    {
        PrepareFormat();
        remaining = seconds;
        lastShownSeconds = -1;
        isRunning = true;
        sleptBefore = ServerClock.SecondsSlept;
    }

    protected override void Frame()
    {
        if (!isRunning) return;
        var slept = ServerClock.SecondsSlept;
        remaining -= slept - sleptBefore;
        remaining -= Time.RealDelta * Time.Scale;
        sleptBefore = slept;
        var seconds = (int)Math.Max(remaining, 0);
        if (seconds != lastShownSeconds)
        {
            lastShownSeconds = seconds;
            if (Label is { } label) label.Text = Write(seconds, label.FontSize);
        }
        if (remaining > 0) return;
        isRunning = false;
        OnTimerUp?.Invoke();
    }

    void PrepareFormat()
    {
        daysAsWord = !formattingString.Contains("[D]", StringComparison.Ordinal);
        string[] tokens = format switch
        {
            TimerFormat.SECONDS => ["[S]"],
            TimerFormat.MINUTES => ["[M]", "[S]"],
            TimerFormat.HOURS => ["[H]", "[M]", "[S]"],
            TimerFormat.DAYS => daysAsWord ? ["[H]", "[M]", "[S]"] : ["[D]", "[H]", "[M]", "[S]"],
            _ => ["[MJ]", "[MN]"],
        };
        compositeFormat = formattingString.Length > 0 ? formattingString : string.Join(":", tokens);
        for (var i = 0; i < tokens.Length; i++) compositeFormat = compositeFormat.Replace(tokens[i], $"{{{i}}}", StringComparison.Ordinal);
    }

    string Write(int s, float fontSize) => format switch
    {
        TimerFormat.SECONDS => Fill(s),
        TimerFormat.MINUTES => Fill(Two(s / Minute), Two(s % Minute)),
        TimerFormat.HOURS => WriteHours(s),
        TimerFormat.DAYS => WriteDays(s),
        _ => WriteUnits(s, MathF.Round(fontSize * UnitSizeShare)),
    };

    string WriteHours(int s) => Fill(Two(s / Hour), Two(s % Hour / Minute), Two(s % Minute));

    string WriteDays(int s)
    {
        if (!daysAsWord) return Fill(Two(s / Day), Two(s % Day / Hour), Two(s % Hour / Minute), Two(s % Minute));
        var days = s / Day + (s % Day > Minute ? 1 : 0);
        if (days < 2) return WriteHours(s);
        var word = LocalizedUIText.GetString("days");
        return colorCustomDaysNumber.Length > 0 ? $"<color={colorCustomDaysNumber}>{days}</color> {word}" : $"{days} {word}";
    }

    string WriteUnits(int s, float unitSize)
    {
        return s >= Day ? Fill(Part(s / Day, "days_short"), Part(s % Day / Hour, "hours_short"))
            : s >= Hour ? Fill(Part(s / Hour, "hours_short"), Part(s % Hour / Minute, "minutes_short"))
            : Fill(Part(s / Minute, "minutes_short"), Part(s % Minute, "seconds_short"));

        string Part(int number, string unit) => $"{number}<size={unitSize}>{LocalizedUIText.GetString(unit)}</size>";
    }

    string Fill(params object[] parts) => string.Format(compositeFormat, parts);

    static string Two(int number) => number.ToString("00");
}
