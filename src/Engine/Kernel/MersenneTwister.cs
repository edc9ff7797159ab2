namespace Engine;

/// <summary>
/// Random numbers that are the same for the same seed, on every machine. The methods are named as in the published algorithm, MT19937.
/// </summary>
public sealed class MersenneTwister
{
    const int Words = 624;
    const int Middle = 397;

    readonly uint[] words = new uint[Words];
    int next = Words;

    public MersenneTwister(uint seed)
    {
        words[0] = seed;
        for (var i = 1u; i < Words; i++) words[i] = 1812433253 * (words[i - 1] ^ words[i - 1] >> 30) + i;
    }

    public MersenneTwister(int seed) : this(unchecked((uint)seed)) { }

    public uint GenrandInt32()
    {
        if (next == Words) Refill();
        var word = words[next++];
        word ^= word >> 11;
        word ^= word << 7 & 0x9d2c5680;
        word ^= word << 15 & 0xefc60000;
        return word ^ word >> 18;
    }

    /// <summary>Returns a random whole number that is never negative.</summary>
    public int GenrandInt31() => (int)(GenrandInt32() >> 1);

    /// <summary>Returns a random number that is at least 0 and less than 1.</summary>
    public double GenrandReal2() => GenrandInt32() * (1.0 / 4294967296.0);

    void Refill()
    {
        for (var i = 0; i < Words; i++)
        {
            var mixed = words[i] & 0x80000000 | words[(i + 1) % Words] & 0x7fffffff;
            words[i] = words[(i + Middle) % Words] ^ mixed >> 1 ^ ((mixed & 1) == 0 ? 0 : 0x9908b0df);
        }
        next = 0;
    }
}
