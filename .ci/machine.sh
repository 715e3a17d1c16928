# What the commands at the repository's root share: the system's packages, building, and a screen.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
command=$(basename "$0")
if [[ ${1-} == -h || ${1-} == --help ]]; then
  sed -n '2,/^source/{s/^# //p}' "$0"
  exit
fi
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

# All threads of the game share one heap. Of what is freed in further ones, some 20 MB would never go back to the system.
export MALLOC_ARENA_MAX=1

# What ends with the command, however that ends: programs, the screen on which they draw, and a folder.
children=() screens=() data=''
end() {
  trap : INT TERM HUP # a second Ctrl+C ends only the waiting, or the screen would stay
  # Without names, wait would wait for the screen.
  ((${#children[@]})) && kill "${children[@]}" && wait "${children[@]}"
  ((${#screens[@]})) && kill "${screens[@]}"
  [[ $data ]] && rm -rf "$data"
} 2>/dev/null
trap end EXIT

say() {
  echo "$command: $*" >&2
  [[ ! ${FROM_MENU:-} ]] || show "$*" &
}
fail() { say "$*"; exit 1; }

# show TEXT: for whoever has no terminal to read it in.
show() {
  notify-send -i "$root/content/art/icon.svg" 灯火西行 "$1" || kdialog --title 灯火西行 --passivepopup "$1" 20 ||
    zenity --info --title 灯火西行 --no-markup --timeout 60 --text "$1" || xmessage -center -timeout 60 "$1"
} >/dev/null 2>&1

no_sdk="the .NET SDK 10 is missing; see https://dotnet.microsoft.com/download"

# install_missing_packages [MORE...]: installs what drawing needs, and more. Systems other than Debian and its kin look after themselves.
install_missing_packages() {
  local needed=(libgl1 libgl1-mesa-dri libegl1 libglx-mesa0 libfontconfig1 fonts-noto-cjk "$@") installed missing=() name as_root=()
  command -v dotnet >/dev/null || fail "$no_sdk"
  command -v dpkg-query >/dev/null || return 0
  installed=" $(dpkg-query -W -f '${db:Status-Status}/${Package} ' "${needed[@]}" 'libicu[0-9]*' 2>/dev/null)"
  for name in "${needed[@]}"; do [[ $installed == *" installed/$name "* ]] || missing+=("$name"); done
  # .NET needs ICU, whose package has another number in each release. apt finds it by this pattern once it has its lists.
  [[ $installed == *" installed/libicu"[0-9]* ]] || missing+=('^libicu[0-9]+$')
  ((${#missing[@]})) || return 0
  local by_hand="an administrator can install what is missing: apt-get update && apt-get install ${missing[*]@Q}"
  if ((EUID != 0)); then
    command -v sudo >/dev/null || fail "$by_hand"
    say "the system's packages ${missing[*]} are missing; sudo installs them"
    sudo -v || fail "$by_hand" # once, or whoever may not do so is asked again and again
    as_root=(sudo)
  fi
  say "installing ${missing[*]}"
  local install=("${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qq -y --no-install-recommends "${missing[@]}")
  "${install[@]}" >/dev/null 2>&1 || { "${as_root[@]}" apt-get update -qq && "${install[@]}" >/dev/null; } ||
    fail "apt-get couldn't install ${missing[*]}"
}

# build PROJECT SOURCES...: builds it, unless none of the sources changed since the last time.
build() {
  local output project=$1 stamp="$root/artifacts/built-$(basename "$1")"
  local sources=("${@:2}" build Directory.Build.props Directory.Packages.props)
  cd "$root" || exit 1
  [[ -e $stamp && -z $(find "${sources[@]}" -newer "$stamp" -print -quit) ]] && return
  if [[ -e $stamp && ! -w artifacts ]]; then
    say "this folder can't be written to, so it stays with what was built before the last changes"
    return
  fi
  [[ $(dotnet --list-sdks 2>/dev/null) =~ (^|$'\n')[1-9][0-9]+\. ]] || fail "$no_sdk" # the runtime alone can't build
  if compgen -G 'artifacts/restored-*' >/dev/null; then say "building"
  else say "building; this first time it fetches 0.5 GB and takes some minutes"; fi
  mkdir -p artifacts || exit 1
  touch "$stamp.begun" # what is changed while it builds counts for the next time
  output=$(compile "$project" 2>&1)
  case $? in
    0) mv "$stamp.begun" "$stamp" ;;
    130) exit 130 ;; # Ctrl+C
    *) rm -f "$stamp"; fail "the build failed"$'\n'"$(tell_mistakes "$output")" ;;
  esac
}

# The first mistakes in what a build wrote; where it names none, its first words, since what a crash has to say comes before its trace.
tell_mistakes() { grep -E ' error |error [A-Z]+[0-9]+' <<<"$1" | sort -u | head -n 8 | grep . || head -n 8 <<<"$1"; }

# The game that is played is compiled down to machine code, which halves its start, and so is what measures it. Where the compiler for that
# can't be had, they do without.
compile() {
  trap 'exit 130' INT # or the second attempt would begin
  unset MALLOC_ARENA_MAX # its threads would wait for each other
  # The SDK leaves empty folders behind. Only what all restores on this machine have to share stays where it is.
  export NUGET_SCRATCH=${NUGET_SCRATCH:-${TMPDIR:-/tmp}/NuGetScratch$(id -un)} DOTNET_EnableDiagnostics=0
  TMPDIR=$(mktemp -d) || return
  export TMPDIR
  trap 'rm -rf "$TMPDIR"' EXIT
  # In one process: further ones take ten times as long to warm up as they have work, and the compiler uses all cores anyway.
  local quietly=(-c Release -v q -clp:ErrorsOnly -m:1) to
  spare_the_processor
  restore "$1" || return
  case $1 in
    src/App) to=play; quietly+=(-p:UseSharedCompilation=false) ;; # whose server would stay beside the game for ten minutes
    tests/Bench) to=bench ;;
    *) dotnet build "$1" "${quietly[@]}" --no-restore; return ;;
  esac
  quietly+=("-p:PublishDir=../../artifacts/$to/") # from the project; a whole path may have an apostrophe, with which publishing fails
  dotnet publish "$1" "${quietly[@]}" --use-current-runtime --no-self-contained -p:PublishReadyToRun=true >/dev/null 2>&1 ||
    dotnet publish "$1" "${quietly[@]}"
}

# restore PROJECT: fetches its packages, unless no project's file changed since the last time.
restore() {
  local stamp="artifacts/restored-$(basename "$1")" kinds=(-name '*.csproj' -o -name '*.props' -o -name '*.targets' -o -name '*.slnx')
  [[ -e $stamp && -z $(find build src tests ./*.props ./*.slnx \( "${kinds[@]}" \) -newer "$stamp" -print -quit) ]] && return
  dotnet restore "$1" -v q -m:1 && touch "$stamp"
}

# Puts the game into the desktop's menu, which shows it for as long as this folder is there. The menu doesn't know the terminal's PATH, and
# dotnet may be only there.
add_to_menu() {
  local menu=${XDG_DATA_HOME:-$HOME/.local/share}/applications
  mkdir -p "$menu" && cat >"$menu/legend.desktop" <<END
[Desktop Entry]
Type=Application
Name=灯火西行
Exec=env $(quote_for_menu "PATH=$PATH") FROM_MENU=1 $(quote_for_menu "$root/play")
TryExec=$root/play
Icon=$root/content/art/icon.svg
Categories=Game;RolePlaying;
StartupWMClass=灯火西行
END
}

# quote_for_menu WORD: as one argument of a command there.
quote_for_menu() { sed -e 's/["`$\\]/\\&/g' -e 's/\\/\\\\/g' -e 's/%/%%/g' -e 's/.*/"&"/' <<<"$1"; }

# Starts a screen that nobody sees and draws on it from now on; it ends with the command.
open_virtual_screen() {
  local number
  # In a session of its own, so that Ctrl+C reaches the program and not its screen. Without -noreset it begins anew when a program that
  # only asked whether it answers has gone, and the window that opens then finds nobody.
  exec {screen}< <(exec setsid Xvfb -displayfd 1 -screen 0 1280x720x24 -nolisten tcp -noreset 2>/dev/null)
  screens+=($!)
  read -r -u "$screen" number || fail "no virtual screen can be started"
  export DISPLAY=:$number LIBGL_ALWAYS_SOFTWARE=1 # no graphics card reaches such a screen
}

# Gives what is started from now on a folder that ends with the command, for data and for temporary files: the settings and accounts of
# whoever runs it stay as they are.
keep_data_apart() {
  local old
  for old in "${TMPDIR:-/tmp}"/legend-*; do # of commands that were killed
    [[ $old =~ -([0-9]+)-[^-]*$ && ! -d /proc/${BASH_REMATCH[1]} ]] && rm -rf "$old"
  done
  data=$(mktemp -d "${TMPDIR:-/tmp}/legend-$$-XXXXXX")
  mkdir "$data/tmp"
  export XDG_DATA_HOME=$data XDG_CACHE_HOME=$data/cache TMPDIR=$data/tmp
  export MESA_SHADER_CACHE_DIR=$root/artifacts/shaders # drawing in software is twice as fast from the second run on
}

# Runs a program that ends with the command.
run() {
  "$@" &
  children=($!)
  wait $!
}

# For programs that end within seconds: idle threads sleep at once, and hot methods aren't watched before they are compiled again.
spare_the_processor() { export DOTNET_ThreadPool_UnfairSemaphoreSpinLimit=0 DOTNET_TieredPGO=0; }
