import { eCmdType } from "../../../message/commands";
import { TalentAction } from "../../../message/enums";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import { VQRoleTalentActivationTbl, type VQRoleTalentTbl } from "../../tbl";
import { BRANCH, canChooseElement, extraNeeds, isPreTalentActive } from "./rules";

/** The rules of the talent tree: its layout, and what can be activated now. */
export class VQRoleTalentMgr {
  static get ins(): VQRoleTalentMgr {
    return single(VQRoleTalentMgr);
  }

  /** Of the three awakenings. */
  get asleep(): VQRoleTalentActivationTbl[] {
    return VQRoleTalentActivationTbl.getAllCfg().filter((row) => row.getState() !== 1);
  }

  /** The first element is free. */
  get canChoose(): boolean {
    const { userRoleTalentData: talents, userFateData } = DC.selfVo;
    return talents.roleType === 0 && canChooseElement(talents, userFateData.fateIdArr);
  }

  get canAwaken(): boolean {
    return this.asleep.some(({ item }) => DC.chkItemCostEnough(item, false));
  }

  /** 1 without a fork, 2 with one, 3 where the fork's branches bear branches themselves. */
  getLayout(rows: readonly VQRoleTalentTbl[]): 1 | 2 | 3 {
    const branches = rows.filter(({ nodeType }) => nodeType === BRANCH);
    const masters = [...new Set(branches.map(({ master_node }) => master_node))];
    const forks = masters
      .map((master) => branches.filter(({ master_node }) => master_node === master))
      .filter((group) => group.length >= 2)
      .flat();
    if (forks.length < 2) return 1;
    return forks.slice(0, 2).every(({ nodeId }) => masters.includes(nodeId)) ? 3 : 2;
  }

  /** The first element is free; another one costs a stone, and clears the branches. */
  takeElement(element: number): void {
    const isFirst = DC.selfVo.userRoleTalentData.roleType === 0;
    ask(this, eCmdType.roleTalentType, {
      value: [isFirst ? TalentAction.Choose : TalentAction.Switch, element],
      alone: true,
    });
  }

  resetBranches(): void {
    const { roleType } = DC.selfVo.userRoleTalentData;
    ask(this, eCmdType.roleTalentType, { value: [TalentAction.Reset, roleType] });
  }

  canActiveNode(row: VQRoleTalentTbl): boolean {
    return (
      this.checkPreTalent(row) &&
      this.checkExtraTalent(row)[0] &&
      DC.chkItemCostEnough(row.consume, false, false, false)
    );
  }

  checkPreTalent(row: VQRoleTalentTbl): boolean {
    return isPreTalentActive(row, DC.selfVo.userRoleTalentData);
  }

  /** The node is 0 where something else than a node is missing. */
  checkExtraTalent(row: VQRoleTalentTbl): [isMet: boolean, missingNode: number] {
    const missing = extraNeeds(row, DC.selfVo);
    return [missing === undefined, missing?.node ?? 0];
  }
}
