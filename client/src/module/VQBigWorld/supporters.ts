/** Who may help in an element contest. */
import { SideEventElement } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import { VQExploreSideEventElementTbl, VQExploreSideEventElePartnerTbl } from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";
import type { VQHead } from "../VQHead/VQHead";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { elementValueOf, npcHelperName } from "./rules";

/**
 * One shape for companions of the story and guild mates, so that the picker can list both alike.
 * `username` is the key by which they are compared, and `isNPC` decides whether `headIconImg` or
 * `headIcon` is drawn.
 */
export interface Supporter {
  username: string;
  nickName: string;
  elementValue: number;
  element: SideEventElement;
  isNPC: boolean;
  headIconImg: string;
  headIcon: number;
  cLv: number;
  curTitle: number;
  sex: number;
  combatPower: number;
}

/**
 * A mate's element follows from his `cLv`: with 5, the remainder is 1, which gives the element
 * after `Wind`, and his value is 5 × 3 = 15.
 */
const ELEMENTS = 4;

class Choice {
  selectUserDatas: Supporter[] = [];
}

/** The helpers that the picker has chosen for the open tip. */
export const chosenSupporters = (): Supporter[] => single(Choice).selectUserDatas;

/**
 * A contest or partner without a row yields nobody instead of failing. The ending of the head's
 * file name is cut off here because `showFace` adds it again.
 */
export function companionsOf(contestId: number): Supporter[] {
  const ids = VQExploreSideEventElementTbl.getCfg(contestId)?.elePartner ?? [];
  return ids
    .flatMap((id) => VQExploreSideEventElePartnerTbl.getCfg(id) ?? [])
    .map((row) => ({
      ...{ headIcon: 0, cLv: 0, curTitle: 0, sex: 0, combatPower: 0 },
      username: npcHelperName(row.id),
      nickName: row.title,
      elementValue: row.power,
      element: row.element,
      isNPC: true,
      headIconImg: row.head.replace(/\.png$/, ""),
    }));
}

/** The strongest first. */
export function guildMates(): Supporter[] {
  // Guild data that has not come counts as no members, and the player himself is left out. The
  // sort works on the new array made by `map`, so the guild's own order stays as it is.
  return (VQGuildMgr.ins.guildAllMemberInfo ?? [])
    .filter((member) => member.username !== DC.selfVo.username)
    .map(({ username, nickname, headIcon, cLv, curTitle, sex, combatPower }) => ({
      ...{ username, headIcon, cLv, curTitle, sex, combatPower },
      nickName: nickname,
      elementValue: elementValueOf({ cLv }),
      element: SideEventElement.Wind + (cLv % ELEMENTS),
      isNPC: false,
      headIconImg: "",
    }))
    .sort((a, b) => b.elementValue - a.elementValue);
}

/** Not so a mate who has left the guild since he was chosen, or whose guild the player has left. */
export function canStillCome({ isNPC, username }: Supporter): boolean {
  return isNPC || guildMates().some((mate) => mate.username === username);
}

interface Face {
  m_isNPC: { selectedIndex: number };
  m_npc: { url: string };
  m_head: VQHead;
}

/**
 * Page 1 shows a companion's picture, page 0 a player's head.
 */
export function showFace(cell: Face, one: Supporter): void {
  cell.m_isNPC.selectedIndex = Number(one.isNPC);
  if (one.isNPC) cell.m_npc.url = `${VQResUrlEm.npcHeadIcon}${one.headIconImg}.png`;
  else cell.m_head.setOtherHead(one.headIcon, 0, 0, one.curTitle, one.sex);
}
