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

  /** Fetches those that are missing: all at the start, and again what a dead network has kept away. */
  async load(): Promise<void> {
    const get = async <Row>(held: Row[], path: string) =>
      held.length > 0 ? held : loadRows<Row>(path);
    [this.errors, this.gameNotices, this.serverGroups, this.serverNames] = await Promise.all([
      get(this.errors, LoginConst.errors),
      get(this.gameNotices, LoginConst.gameNotices),
      get(this.serverGroups, LoginConst.serverGroups),
      get(this.serverNames, LoginConst.serverNames),
    ]);
  }

  serverName(id: number): string {
    return `${this.serverNames.find((row) => row[0] === id)?.[zvCfg.serverNameScheme] ?? `${id}服`}`;
  }
}
