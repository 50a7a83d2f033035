/** The two ways that follow the front talent: their looks, and the request for one. */
import type { DisplayNode, Skeleton } from "../../../../engine";
import { PetTalenData, SelectTalentGroupC2GS } from "../../../message/game/userPetTalenMsg";
import type { WayCard } from "../../../res/ui/VQPetTalent";
import { askRecord } from "../../manager/ask";
import {
  VQPetSkinTbl,
  type VQPetTalentTbl,
  type VQPetTbl,
  VQSkillClientTbl,
  VQSkinTbl,
} from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { PetMgr } from "../VQPet/PetMgr";

export const UI_EFFECTS = "dynamic/uieffect/";
export const TALENT_ICONS = "dynamic/ui/VQPetTalent/icon/";
/** By a pet's type, from 1. */
const ELEMENTS = ["huo", "bing", "feng"];
const CARD_SCALE = 1.5;

export const elementOf = (type: number): string => ELEMENTS[type - 1];

export const talentIcon = (node: VQPetTalentTbl): string => TALENT_ICONS + node.talentIcon;

export const waysOf = (row: VQPetTbl): number[] => [row.talentGroupA ?? 0, row.talentGroupB ?? 0];

/** The effect around a chosen way. */
export const getEffUrl = (type: number): string =>
  `${UI_EFFECTS}lingbao/tx_kuang_${elementOf(type)}`;

/** A skin's figure on the lower edge of `parent`; none without its row. */
export async function createPetSpine(
  skinId: number,
  parent: DisplayNode,
  scaleX = 1,
  scaleY = 1,
  aniName = "idle_a",
): Promise<Skeleton | undefined> {
  const skin = VQSkinTbl.getCfg(skinId);
  const shown =
    skin && showSK(VQResUrlEm.skillBaseUrl + skin.res, parent, { aniName, scale: scaleY });
  const figure = await shown;
  if (figure) figure.scaleX = scaleX;
  return figure;
}

export function showWay(card: WayCard, group: number, row: VQPetTbl): void {
  const look = VQPetSkinTbl.getCfg(group);
  if (!look) return;
  const [scaleX, scaleY] = look.skinUIscale.map((scale) => scale * CARD_SCALE);
  card.m_name.title = VQSkinTbl.getCfg(look.skinID)?.name ?? "";
  card.m_desc.text = look.desc;
  card.m_vocation.title = look.vocationName;
  void createPetSpine(look.skinID, card.m_spine, scaleX, scaleY);
  void showSK(getEffUrl(row.type), card.m_frame, { scale: CARD_SCALE });
}

/** Markup: the skills that these nodes teach, a line each. */
export function describeSkills(nodes: readonly VQPetTalentTbl[]): string {
  const lineOf = (id: number) =>
    `[b]${VQSkillClientTbl.getCfg(id)?.name ?? ""}[/b]　${PetMgr.parseSkillDesc(id, 1, true)}`;
  return nodes
    .flatMap((node) => node.skill_passive_id ?? [])
    .map(lineOf)
    .join("\n");
}

export function markWay(card: WayCard, isChosen: boolean): void {
  card.m_c1.selectedIndex = isChosen ? 1 : 0;
  card.m_vocation.selected = isChosen;
}

/** The talent page plays the change of shape when the answer is there. */
export function requestWay(petId: number, talentGroup: number): void {
  const manager = PetMgr.inst;
  manager.showTransition = true;
  manager.transitionPetId = petId;
  askRecord(manager, SelectTalentGroupC2GS.with({ petId, talentGroup }), {
    answer: PetTalenData,
    onFailed: () => (manager.showTransition = false),
  });
}
