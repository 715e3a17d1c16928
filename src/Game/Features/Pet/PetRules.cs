namespace GameClient;

/// <summary>How the prices of pets rise.</summary>
public static class PetRules
{
    /// <summary>A price that has grown by a share of itself so many times, up to a limit.</summary>
    public static int GrowPrice(int price, float share, int times, int most)
    {
        for (; times > 0 && price < most; times--) price += (int)(share * price);
        return Math.Min(price, most);
    }
}
