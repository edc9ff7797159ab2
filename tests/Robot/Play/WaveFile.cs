/*
 * Streams stereo samples to a WAV file without knowing the final length in advance. The
 * constructor writes a header with length zero, each call of Add appends samples and counts their
 * bytes, and Dispose goes back to write the header again with the true count.
 */
using System.Buffers.Binary;

namespace Robot;

/// <summary>Writes the mixer's output as a WAV file: stereo, 16 bits. <see cref="Dispose"/> completes the file.</summary>
sealed class WaveFile : IDisposable
{
    const int HeaderLength = 44;

    readonly Stream stream;
    byte[] part = [];
    int length;

    /// <param name="stream">must be able to seek; the caller closes the stream</param>
    public WaveFile(Stream stream)
    {
        this.stream = stream;
        WriteHeader();
    }

    public void Add(ReadOnlySpan<float> stereo)
    {
        var size = stereo.Length * sizeof(short);
        // The buffer only grows and is reused, so it may be longer than this block; hence the
        // write below passes size.
        if (part.Length < size) part = new byte[size];
        for (int i = 0; i < stereo.Length; i++)
            BinaryPrimitives.WriteInt16LittleEndian(part.AsSpan(i * 2), (short)(Math.Clamp(stereo[i], -1, 1) * short.MaxValue));
        stream.Write(part, 0, size);
        length += size;
    }

    public void Dispose()
    {
        // The second header has the same 44 bytes as the first, so it replaces that one exactly
        // and leaves the samples alone. This needs a file that begins at position 0 of the stream.
        stream.Position = 0;
        WriteHeader();
    }

    void WriteHeader()
    {
        Span<byte> header = stackalloc byte[HeaderLength];
        "RIFF"u8.CopyTo(header);
        // RIFF counts what follows its first 8 bytes: 400 bytes of samples give 436.
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], HeaderLength + length - 8);
        "WAVEfmt "u8.CopyTo(header[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(header[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(header[22..], 2);
        BinaryPrimitives.WriteInt32LittleEndian(header[24..], AudioClip.SampleRate);
        BinaryPrimitives.WriteInt32LittleEndian(header[28..], AudioClip.SampleRate * 4);
        BinaryPrimitives.WriteInt16LittleEndian(header[32..], 4);
        BinaryPrimitives.WriteInt16LittleEndian(header[34..], 16);
        "data"u8.CopyTo(header[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[40..], length);
        stream.Write(header);
    }
}
