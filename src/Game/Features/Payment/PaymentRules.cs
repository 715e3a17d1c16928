namespace GameClient;

/// <summary>What an order may hold.</summary>
public static class PaymentRules
{
    /// <summary>How many of a product one order may hold.</summary>
    public const int MostInAnOrder = 99;
}
