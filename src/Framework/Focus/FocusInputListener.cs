using Engine;
using OrvPlugin.Common;

namespace OrvPlugin.Focus;

/// <summary>Turns the keys of a remote control, a keyboard or a game pad into moves of the focus.</summary>
public sealed class FocusInputListener : Singleton<FocusInputListener>
{
    [NotASetting] public Action? OnLeft, OnRight, OnUp, OnDown, OnPointerDown, OnPointerUp, OnBackDown, OnBackUp, OnMenu, OnHome;
}
