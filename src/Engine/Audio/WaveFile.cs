/*
 * Builds the whole WAV file in memory, a header of 44 bytes and then the samples, and writes it at
 * once, so the stream need not support seeking. It is left open.
 */
using System.Buffers.Binary;

namespace Engine;

/// <summary>Writes what the mixer renders as a sound file that every player opens: stereo, 16 bits.</summary>
public static class WaveFile
{
    public static void Write(Stream stream, ReadOnlySpan<float> stereo)
    {
        const int headerLength = 44;
        var file = new byte[headerLength + stereo.Length * 2];
        "RIFF"u8.CopyTo(file);
        // Counts the bytes after this field. Four input values make a file of 52 bytes, so this is
        // 44.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), file.Length - 8);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 2);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), AudioClip.SampleRate);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), AudioClip.SampleRate * 4);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(32), 4);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), stereo.Length * 2);
        // Without the clamp, values beyond 1 would not fit into a short.
        for (int i = 0; i < stereo.Length; i++)
            BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(headerLength + i * 2), (short)(Math.Clamp(stereo[i], -1, 1) * short.MaxValue));
        stream.Write(file);
    }
}
