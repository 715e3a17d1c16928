using Bench;
using Engine;

if (args is ["--bare-window"]) return BareWindow.Open();

Log.InfoEnabled = false;
Resources.AddFolder(DataFolder.Content);
if (args is ["--host"]) return HostRow.StartOnce();
Measurement[] rows =
[
    new InterfaceRow(), new FullScreenRow(), new FiguresRow(), new SteppingRow(), new StartRow(),
    new JsonRow(), new RequestsRow(), new HostRow(), new StateRow(),
    new ListRow(), new DialogRow(),
];
return Table.Print(rows.Where(row => args.All(word => row.GetType().Name.Contains(word, StringComparison.OrdinalIgnoreCase)))) ? 0 : 1;
