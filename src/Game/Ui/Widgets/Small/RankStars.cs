namespace GameUI;

/// <summary>A hero's rank: as many of the stars right below its node are there.</summary>
public sealed class RankStars : Component
{
    public void StarLayout(int count)
    {
        for (int i = 0; i < Node.Children.Count; i++) Node.Children[i].Active = i < count;
    }
}
