/** What client and server both judge of the hero's talents. */
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import type { UserRoleTalentData } from "../../../message/game/RoleTalentMsg";
import {
  type AttrPair,
  type ItemPair,
  VQRoleTalentActivationTbl,
  VQRoleTalentTbl,
} from "../../tbl";
import { sumProps } from "../VQProp/attributes";
import { hasAllTokens } from "../VQRoleFate/rules";

export const ELEMENTS = [1, 2, 3];
export const BRANCH = 1;
/** 天赋切换石, for each change of element. */
export const SWITCH_COST: ItemPair[] = [[2811, 1]];

/** The nodes that count: the chosen element's line, and the branches. */
export function activeNodes({
  roleType,
  mainTalentArr,
  subTalentArr,
}: UserRoleTalentData): number[] {
  return roleType > 0 ? [...(mainTalentArr[roleType - 1]?.IdArr ?? []), ...subTalentArr] : [];
}

/** Three awakenings open the choice of an element, and so do all tokens of fate. */
export function canChooseElement(
  talents: UserRoleTalentData,
  fateIdArr: readonly number[],
): boolean {
  const isAwake = VQRoleTalentActivationTbl.getAllCfg().every(({ id }) =>
    talents.talentSkillArr.includes(id),
  );
  return isAwake || hasAllTokens(fateIdArr);
}

export const whyNoReset = ({ subTalentArr }: UserRoleTalentData): string | undefined =>
  subTalentArr.length > 0 ? undefined : "支节点还没有点过";

export function isPreTalentActive(row: VQRoleTalentTbl, talents: UserRoleTalentData): boolean {
  return row.master_node === 0 || activeNodes(talents).includes(row.master_node);
}

export type ExtraNeed = "node" | "title" | "branch";

/** What else stands in the way: another node, the title, or a branch chosen beside it. */
export function extraNeeds(
  row: VQRoleTalentTbl,
  { cLv, userRoleTalentData: talents }: Pick<SharedUserData, "cLv" | "userRoleTalentData">,
): { need: ExtraNeed; node: number } | undefined {
  const active = activeNodes(talents);
  if (row.nodeLimit > 0 && !active.includes(row.nodeLimit))
    return { need: "node", node: row.nodeLimit };
  if (cLv < row.playerLevel_limit) return { need: "title", node: 0 };
  if (row.numLimit === 0) return undefined;
  const chosen = VQRoleTalentTbl.getAllCfg().filter(
    ({ nodeType, master_node, nodeId }) =>
      nodeType === BRANCH && master_node === row.master_node && active.includes(nodeId),
  );
  return chosen.length >= row.numLimit ? { need: "branch", node: chosen[0].nodeId } : undefined;
}

/** A stage has a hundred numbers. */
const STAGE_SIZE = 100;

export const stageOf = ({ nodeId }: VQRoleTalentTbl): number => Math.floor(nodeId / STAGE_SIZE);

export const nodeProps = ({ Attribute1, Attribute2, Attribute3 }: VQRoleTalentTbl): AttrPair[] =>
  [Attribute1, Attribute2, Attribute3].filter((pair) => pair !== null && pair !== undefined);

export function talentProps(talents: UserRoleTalentData): AttrPair[] {
  return sumProps(
    activeNodes(talents).map((node) => {
      const row = VQRoleTalentTbl.getCfgByNodeId(node);
      return row && nodeProps(row);
    }),
  );
}

/** What the branches have cost, which comes back with a reset. */
export function branchRefund({ subTalentArr }: UserRoleTalentData): ItemPair[] {
  return subTalentArr.flatMap((node) => VQRoleTalentTbl.getCfgByNodeId(node)?.consume ?? []);
}
