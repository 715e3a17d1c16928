using System.Numerics;

namespace Game;

// Where it goes.
public sealed partial class MainMenuPlayer
{
    const int ShortestRest = 5, LongestRest = 20, LongestRestOnErrands = 10;

    // The shops, the altar and the others to whom every player has to go.
    const int FirstBusyNpc = 100009, LastBusyNpc = 100017;

    // Closer than that, one figure would hide the other.
    const float TooClose = 1.2f, StepAside = 2.4f;

    Vector3? targetPosition, madeRoom;

    bool IsRunning => IsWalking(this);

    public void MoveToPosition(Vector3 point)
    {
        if (characterControl.CanMove(point)) characterState.RunTo(point);
    }

    void SyncPosition(PlayersMoved moved)
    {
        if (TownPlayerInfo.ReadPlace(moved.Places[playerInfo.PlayerID]) is { } place)
            MoveToPosition(BesideAvatar(place));
    }

    void RandomMove()
    {
        if (!Client.IsInited) return;
        bool isOnErrand = false;
        if (!IsRunning && !visit.IsUnderWay)
        {
            var goal = ChooseGoal(out isOnErrand);
            targetPosition = goal;
            MoveToPosition(goal);
        }
        Node.After(Random.Shared.Next(ShortestRest, isOnErrand ? LongestRestOnErrands : LongestRest), RandomMove);
    }

    // Mostly to one of the characters, sometimes to the one whom the player has chosen, or just somewhere.
    Vector3 ChooseGoal(out bool isOnErrand)
    {
        float lot = Random.Shared.NextSingle();
        isOnErrand = lot >= 0.84f;
        var somebody = lot < 0.2f ? Town.TryGetSelectedByNpcId(Client.Scene.TargetNPCId)?.GetTransform()
            : isOnErrand ? Town.TryGetSelectedByNpcId(Random.Shared.Next(FirstBusyNpc, LastBusyNpc + 1))?.GetTransform()
            : Town.TryGetSelectedByIndex(Random.Shared.Next(Town.MainMenuSelecteds.Count));
        // Beside one character may be within the next, or in a portal.
        return somebody == null ? MainMenuPlayerManager.Ins!.GetRandomPos()
            : StandingRoom.Choose(() => somebody.WorldPosition + Aside());
    }

    // To the left or right of a character and not behind it, where neither hides the other.
    static Vector3 Aside()
    {
        const float near = 4, far = 7, before = 3;
        float across = float.Lerp(near, far, Random.Shared.NextSingle());
        return new(Random.Shared.Next(2) == 0 ? across : -across, 0, before * Random.Shared.NextSingle());
    }

    static bool IsWalking(CharacterCom figure) => figure.characterState.IsCurrentState(CharacterFSM.State.Run);

    // Players who come to the same character end at the very same point. The avatar keeps it, and the others stand a step aside.
    Vector3 BesideAvatar(Vector3 place)
    {
        if (Town.Target is not { } avatar || IsWalking(avatar) || Vector3.Distance(place, avatar.Position) >= TooClose) return place;
        return avatar.Position + new Vector3(playerInfo.PlayerID[^1] % 2 == 0 ? StepAside : -StepAside, 0, 0);
    }

    // The avatar has come to where this one stands.
    void MakeRoom()
    {
        if (!playerInfo.isOnline || IsRunning) return;
        var aside = BesideAvatar(Position);
        if (aside == Position || aside == madeRoom) return;
        madeRoom = aside; // once, since there may be a wall
        MoveToPosition(aside);
    }

    void StopNearGoal()
    {
        if (targetPosition is not { } goal || !IsRunning || Vector3.Distance(Position, goal) >= Town.DistanceCanChat) return;
        if (StandingRoom.IsTaken(Position)) return; // whoever stands here is passed
        characterState.ProcessEvent(CharacterFSM.Event.Reach_position);
    }
}
