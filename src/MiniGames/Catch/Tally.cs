namespace MiniGame;

/// <summary>Counts what a round has brought: it flies out of the basket, one after the other.</summary>
public sealed class Tally : Component
{
    const float Begin = 0.45f, Apart = 0.11f, Flight = 0.38f, Bend = 90, StepUp = 0.04f;

    public Label count = null!;

    /// <summary>Where they fly, above all else.</summary>
    public Node sky = null!;

    /// <summary>The seal for a round in which nothing was missed.</summary>
    public Node seal = null!;

    public void Show(Basket basket, bool isFlawless)
    {
        sky.DestroyChildren();
        seal.Active = false;
        Node.Active = true;
        count.Write(0);
        Run(Count(basket, isFlawless && basket.Content.Count > 0));
    }

    IEnumerator<Wait> Count(Basket basket, bool isFlawless)
    {
        yield return Wait.Seconds(Begin);
        foreach (var (i, item) in basket.Content.Reverse().ToArray().Index())
        {
            item.SetParent(sky, keepWorldPlace: true);
            item.FlyTo(count.Node.WorldPosition, Flight, i % 2 == 0 ? Bend : -Bend).Then(() => Arrive(item, i + 1));
            yield return Wait.Seconds(Apart);
        }
        yield return Wait.Seconds(Flight);
        seal.Active = isFlawless;
        AudioController.Instance?.SetAudio(isFlawless ? "ui/gong" : AudioName.Audio_Get_Reward.ToString(), false, AudioState.Play);
    }

    void Arrive(Node item, int number)
    {
        item.Destroy();
        count.Write(number);
        count.Node.Bounce(1.35f);
        World.Get<Audio>().Play(AudioController.Find("ui/coin"), pitch: 1 + number * StepUp);
    }
}
