/*
 * Writes pixels as a PNG picture with eight bits for each of red, green, blue and alpha. Save
 * opens the file, and Write fills the stream: the signature, a header chunk, one chunk with all
 * compressed rows, and an empty end chunk. The input has its lowest row first but PNG begins at
 * the top, so Write goes through the rows backwards.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.IO.Hashing;

namespace Desktop;

public static class Png
{
    const byte TruecolorWithAlpha = 6;
    const byte DifferenceToRowAbove = 2;

    public static void Save(string path, int width, int height, ReadOnlySpan<byte> dots)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        using var file = File.Create(path);
        Write(file, width, height, dots);
    }

    /// <param name="dots">the pixels, four bytes each, from the lowest row up</param>
    public static void Write(Stream to, int width, int height, ReadOnlySpan<byte> dots)
    {
        to.Write([137, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        Span<byte> header = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], height);
        (header[8], header[9]) = (8, TruecolorWithAlpha);
        WriteChunk(to, "IHDR"u8, header);

        using var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            var stride = width * 4;
            var row = new byte[stride + 1];
            row[0] = DifferenceToRowAbove;
            for (var y = height - 1; y >= 0; y--)
            {
                var dotsOfRow = dots.Slice(y * stride, stride);
                var above = y == height - 1 ? default : dots.Slice((y + 1) * stride, stride);
                // Differences wrap around at 256: a 3 below a 5 is stored as 254. The top row has
                // nothing above it, so its bytes stay as they are.
                for (var i = 0; i < stride; i++) row[i + 1] = (byte)(dotsOfRow[i] - (above.IsEmpty ? 0 : above[i]));
                zip.Write(row);
            }
        }
        // The zip stream had to be disposed first, to flush its last bytes into packed. The buffer
        // can be longer than its content, hence the cut.
        WriteChunk(to, "IDAT"u8, packed.GetBuffer().AsSpan(0, (int)packed.Length));
        WriteChunk(to, "IEND"u8, []);
    }

    static void WriteChunk(Stream to, ReadOnlySpan<byte> type, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        to.Write(number);
        to.Write(type);
        to.Write(data);
        // The checksum covers the type and the data, but not the length.
        var sum = new Crc32();
        sum.Append(type);
        sum.Append(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, sum.GetCurrentHashAsUInt32());
        to.Write(number);
    }
}
