namespace OrvPlugin.QR;

/// <summary>Parts a symbol's words into blocks, and gives each the check words from which readers mend it.</summary>
sealed class CodeBlocks(int version, ECCLevel level, int allWords)
{
    /// <summary>What a byte that overflows is reduced by: x^8 + x^4 + x^3 + x^2 + 1.</summary>
    const int Modulus = 0x11D;

    // The standard's numbers, a row for each level and a column for each version.
    static readonly byte[][] checkWordsOfBlock =
    [
        [7, 10, 15, 20, 26, 18, 20, 24, 30, 18, 20, 24, 26, 30, 22, 24, 28, 30, 28, 28,
            28, 28, 30, 30, 26, 28, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30],
        [10, 16, 26, 18, 24, 16, 18, 22, 22, 26, 30, 22, 22, 24, 24, 28, 28, 26, 26, 26,
            26, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28, 28],
        [13, 22, 18, 26, 18, 24, 18, 22, 20, 24, 28, 26, 24, 20, 30, 24, 28, 28, 26, 30,
            28, 30, 30, 30, 30, 28, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30],
        [17, 28, 22, 16, 22, 28, 26, 26, 24, 28, 24, 28, 22, 24, 24, 30, 28, 28, 26, 28,
            30, 24, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30],
    ];
    static readonly byte[][] blockCounts =
    [
        [1, 1, 1, 1, 1, 2, 2, 2, 2, 4, 4, 4, 4, 4, 6, 6, 6, 6, 7, 8,
            8, 9, 9, 10, 12, 12, 12, 13, 14, 15, 16, 17, 18, 19, 19, 20, 21, 22, 24, 25],
        [1, 1, 1, 2, 2, 4, 4, 4, 5, 5, 5, 8, 9, 9, 10, 10, 11, 13, 14, 16,
            17, 17, 18, 20, 21, 23, 25, 26, 28, 29, 31, 33, 35, 37, 38, 40, 43, 45, 47, 49],
        [1, 1, 2, 2, 4, 4, 6, 6, 8, 8, 8, 10, 12, 16, 12, 17, 16, 18, 21, 20,
            23, 23, 25, 27, 29, 34, 34, 35, 38, 40, 43, 45, 48, 51, 53, 56, 59, 62, 65, 68],
        [1, 1, 2, 4, 4, 4, 5, 6, 8, 8, 11, 11, 16, 16, 18, 16, 19, 21, 25, 25,
            25, 34, 30, 32, 35, 37, 40, 42, 45, 48, 51, 54, 57, 60, 63, 66, 70, 74, 77, 81],
    ];

    readonly int checkWords = checkWordsOfBlock[(int)level][version - 1], count = blockCounts[(int)level][version - 1];

    public int DataWords => allWords - checkWords * count;

    /// <summary>All words in the order in which they are laid: the blocks take turns, so that a stain costs each only a little.</summary>
    public byte[] Protect(byte[] data)
    {
        var blocks = new byte[count][];
        int shortOnes = count - data.Length % count;
        for (int i = 0, from = 0; i < count; from += blocks[i++].Length)
            blocks[i] = data[from..(from + data.Length / count + (i < shortOnes ? 0 : 1))];
        var divisor = Divisor();
        return [.. InTurns(blocks), .. InTurns(Array.ConvertAll(blocks, block => Remainder(block, divisor)))];
    }

    static IEnumerable<byte> InTurns(byte[][] blocks) =>
        from place in Enumerable.Range(0, blocks[^1].Length) from block in blocks where place < block.Length select block[place];

    // (x - 1)(x - 2)(x - 4)..., the highest power first.
    byte[] Divisor()
    {
        var product = new byte[checkWords + 1];
        product[0] = 1;
        for (int factor = 1, root = 1; factor <= checkWords; factor++, root = Times(root, 2))
            for (int i = factor; i > 0; i--) product[i] ^= Times(product[i - 1], root);
        return product;
    }

    byte[] Remainder(byte[] block, byte[] divisor)
    {
        byte[] rest = [.. block, .. new byte[checkWords]];
        for (int i = 0; i < block.Length; i++)
            for (int j = 1; j <= checkWords; j++) rest[i + j] ^= Times(divisor[j], rest[i]);
        return rest[block.Length..];
    }

    static byte Times(int a, int b)
    {
        int product = 0;
        for (; b > 0; b >>= 1, a = a < 0x80 ? a << 1 : a << 1 ^ Modulus)
            if ((b & 1) != 0) product ^= a;
        return (byte)product;
    }
}
