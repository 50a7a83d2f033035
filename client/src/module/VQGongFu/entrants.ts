/** How an entrant is shown wherever he stands. */
import type { UIObject } from "../../../../engine";
import { FighterState } from "../../../message/enums";
import type { cTournamentUser } from "../../../message/vq/tournamentData";
import { onDark } from "../../../res/ui/VQCommon";
import type { DuelHead, EntrantCell, EntrantLine } from "../../../res/ui/VQGongFu";
import { DC } from "../../manager/DataCenter";
import { VQServerListTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { GFUserFightState } from "./GFData";
import { DIVISIONS } from "./rules";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

const [OWN, OTHER] = [onDark.value, onDark.main];
const FIGHTS_TO_RETIRE = 5;

type Named = { m_name: EntrantCell["m_name"] };

export function showName({ m_name }: Named, { username, nickname }: cTournamentUser): void {
  // The player's own name is told apart by colour, judged by username because it is the key the
  // user list goes by.
  m_name.set({ text: nickname, color: username === DC.selfVo.username ? OWN : OTHER });
}

export const hasSelf = (list: readonly cTournamentUser[]): boolean =>
  list.some(({ username }) => username === DC.selfVo.username);

/** Where the player was drawn. */
export function ownDivision(): number | undefined {
  const { users } = VQGongFuCtrl.inst.data.userListData ?? {};
  // Searching the blue lists is enough, since blue is the player's own side. The result is
  // undefined while the lists have not arrived or when he is in none of them.
  return DIVISIONS.find((qu) => hasSelf(users?.[qu]?.blueList ?? []));
}

export const powerText = ({ combatPower }: cTournamentUser): string =>
  StringUtils.convertNum(combatPower);

export function showHead(
  cell: UIObject & { m_head: EntrantCell["m_head"] },
  user: cTournamentUser,
): void {
  // In rows this narrow a title would lie over the names.
  showPlayerHead(cell.m_head, user, cell);
}

export function showEntrant(user: cTournamentUser, cell: EntrantCell | EntrantLine): void {
  showHead(cell, user);
  showName(cell, user);
  cell.m_power.text = powerText(user);
  // EntrantCell and EntrantLine share the other fields; the check lets one function fill both,
  // with or without a level.
  if ("m_level" in cell) cell.m_level.text = `${user.cLv}阶藏宝家`;
}

/** The blue side is the town of the player. */
export function townName(svrId: number): string {
  // Until the user list is there, blueSvrId is undefined and no town gets the prefix.
  const isOwn = svrId === VQGongFuCtrl.inst.data.userListData?.blueSvrId;
  return `${isOwn ? "本服·" : ""}${VQServerListTbl.getSvrName(svrId)}`;
}

/** One who has left the game since then keeps his place, without a name. */
export function userNamed(username: string): cTournamentUser | undefined {
  return VQGongFuCtrl.inst.data.userListData?.userInfo[username];
}

type Marks = Pick<DuelHead, "m_c1" | "m_c2" | "m_c3" | "m_isWin" | "m_win_num">;

export function showMarks(
  cell: Marks,
  state: GFUserFightState | undefined,
  hasFight: boolean,
  hasVictory: boolean,
): void {
  // Someone with no recorded state is shown by the defaults of a new GFUserFightState.
  const { fightStatus, fightNum, protect } = state ?? new GFUserFightState();
  const stands = fightStatus !== FighterState.Lost;
  // The controller index stops at 2, and from there the text carries the number: 1 fight gives
  // index 1 without text, 3 fights give index 2 and "3". A beaten entrant gets 0 however many he
  // fought.
  const streak = stands ? Math.min(fightNum, 2) : 0;
  // A beaten entrant does not count as surviving, even with protect set. One who stands does with
  // protect, from the fifth fight on, or once his side has the victory.
  const survives = stands && (protect || fightNum >= FIGHTS_TO_RETIRE || hasVictory);
  cell.m_c1.selectedIndex = streak;
  cell.m_win_num.text = streak === 2 ? String(fightNum) : "";
  cell.m_c2.selectedIndex = Number(survives);
  // This stays 0 just for a beaten entrant when hasFight is false.
  cell.m_c3.selectedIndex = Number(hasFight || stands);
  cell.m_isWin.selectedIndex = Number(stands);
}
