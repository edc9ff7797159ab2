using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// Checks and repairs the log in which SQLite keeps the latest changes of a store. SQLite itself ignores all changes after the first damaged page,
/// and would even take over the log of another store.
/// </summary>
static class StoreLog
{
    const int HeaderBytes = 32, PageHeaderBytes = 24, SumBytes = 8;

    /// <summary>
    /// Where the first page of a store has its id, the user_version of SQLite. In the log the id is higher by 1, until the log is folded into the
    /// file.
    /// </summary>
    const int IdPlace = 60;

    public static bool IsFaulty(string path) => Read(path) is { IsDamaged: true } or { IsForeign: true };

    /// <summary>Writes all undamaged pages of the log into the file, and puts the log aside.</summary>
    /// <returns>false if the log has no usable page</returns>
    public static bool Fold(string path)
    {
        var log = Read(path);
        if (File.Exists(path + "-wal")) File.Move(path + "-wal", path + ".log", overwrite: true);
        File.Delete(path + "-shm");
        if (log.IsForeign || log.Pages.Count == 0) return false;
        using var file = File.OpenWrite(path);
        foreach (var (number, page) in log.Pages)
        {
            file.Position = (number - 1L) * StoreFile.PageBytes;
            file.Write(page.Span);
        }
        return true;
    }

    /// <summary>Returns the last undamaged version of each page.</summary>
    static (Dictionary<uint, ReadOnlyMemory<byte>> Pages, bool IsDamaged, bool IsForeign) Read(string path)
    {
        const int wholePage = PageHeaderBytes + StoreFile.PageBytes;
        Dictionary<uint, ReadOnlyMemory<byte>> pages = [], uncommitted = [];
        var log = File.Exists(path + "-wal") ? File.ReadAllBytes(path + "-wal") : [];
        if (log.Length < HeaderBytes + wholePage) return (pages, false, false);
        var hasGap = Sum(log.AsSpan(0, HeaderBytes - SumBytes), default) != ReadSum(log, HeaderBytes - SumBytes);
        // The log begins anew after each fold. Pages with other marks are older than that. If the header is damaged, the second page has the marks.
        var marks = log.AsSpan(hasGap && log.Length >= HeaderBytes + 2 * wholePage ? HeaderBytes + wholePage + 8 : 16, 8);
        var isDamaged = false;
        for (var at = HeaderBytes; at + wholePage <= log.Length; at += wholePage)
        {
            var header = log.AsSpan(at, PageHeaderBytes);
            var page = log.AsMemory(at + PageHeaderBytes, StoreFile.PageBytes);
            var sumBefore = ReadSum(log, at == HeaderBytes ? HeaderBytes - SumBytes : at - StoreFile.PageBytes - SumBytes);
            var isSound = Sum(page.Span, Sum(header[..8], sumBefore)) == ReadSum(log, at + PageHeaderBytes - SumBytes);
            if (!isSound || !header.Slice(8, 8).SequenceEqual(marks))
            {
                hasGap = true;
                continue;
            }
            uncommitted[BinaryPrimitives.ReadUInt32BigEndian(header)] = page;
            var endsChange = BinaryPrimitives.ReadUInt32BigEndian(header[4..]) > 0;
            if (!endsChange) continue;
            isDamaged |= hasGap;
            foreach (var (number, last) in uncommitted) pages[number] = last;
            uncommitted.Clear();
        }
        var isForeign = pages.TryGetValue(1, out var first) && ReadId(path) is not 0 and var id && ReadId(first.Span) - id is not (0 or 1);
        return (pages, isDamaged, isForeign);
    }

    static int ReadId(string path)
    {
        if (!File.Exists(path)) return 0;
        var start = new byte[IdPlace + sizeof(int)];
        using var file = File.OpenRead(path);
        return file.ReadAtLeast(start, start.Length, throwOnEndOfStream: false) == start.Length ? ReadId(start) : 0;
    }

    static int ReadId(ReadOnlySpan<byte> page) => BinaryPrimitives.ReadInt32BigEndian(page[IdPlace..]);

    static (uint, uint) ReadSum(byte[] log, int at) =>
        (BinaryPrimitives.ReadUInt32BigEndian(log.AsSpan(at)), BinaryPrimitives.ReadUInt32BigEndian(log.AsSpan(at + sizeof(uint))));

    /// <summary>SQLite's checksum. Each page continues the sum of the page before it.</summary>
    static (uint, uint) Sum(ReadOnlySpan<byte> bytes, (uint First, uint Second) sum)
    {
        for (; bytes.Length > 0; bytes = bytes[SumBytes..])
        {
            sum.First += BinaryPrimitives.ReadUInt32LittleEndian(bytes) + sum.Second;
            sum.Second += BinaryPrimitives.ReadUInt32LittleEndian(bytes[sizeof(uint)..]) + sum.First;
        }
        return sum;
    }
}
