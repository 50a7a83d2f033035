import { resources } from "../../../../engine";
import { zvCfg } from "../../../cfg/zvCfg";
import { single } from "../../../src/single";
import { LoginConst } from "../const/LoginConst";
import { withGameVersion } from "../SendSvrUtil";

type ErrorRow = [code: number, kind: number, text: string];
type GameNoticeRow = [id: number, title: string, content: string, group: number];
type ServerNameRow = [id: number, ...names: string[]];
/** `channel` 0 is for all channels; a `visibleState` of 0 hides the group. */
type ServerGroupRow = [
  groupID: number,
  groupName: string,
  channel: number,
  range: [first: number, last: number],
  visibleState: number,
];

/** The rows of a data file; none if it stays away. */
export async function loadRows<Row>(path: string): Promise<Row[]> {
  const url = withGameVersion(path);
  await resources.fetch(url);
  const rows = resources.get(url);
  return Array.isArray(rows) ? rows : [];
}

/** The few tables that the login needs before the game's own have come. */
export class LoginFiles {
  static get ins(): LoginFiles {
    return single(LoginFiles);
  }

  errors: ErrorRow[] = [];
  gameNotices: GameNoticeRow[] = [];
  serverGroups: ServerGroupRow[] = [];
  private serverNames: ServerNameRow[] = [];

  async load(): Promise<void> {
    [this.errors, this.gameNotices, this.serverGroups, this.serverNames] = await Promise.all([
      loadRows<ErrorRow>(LoginConst.errors),
      loadRows<GameNoticeRow>(LoginConst.gameNotices),
      loadRows<ServerGroupRow>(LoginConst.serverGroups),
      loadRows<ServerNameRow>(LoginConst.serverNames),
    ]);
  }

  serverName(id: number): string {
    return `${this.serverNames.find((row) => row[0] === id)?.[zvCfg.serverNameScheme] ?? `${id}服`}`;
  }
}
