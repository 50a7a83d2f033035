/*
 * Turns the config rows of one advice list into systems with their advice, and reports the
 * player's title level with its tasks. getData makes an advice object for each row through the
 * class map, then filters, sorts and groups them by state. The map is filled by init, which
 * VQBeStrongCtr calls in its constructor; before that every list comes out empty.
 */
import { VQBeStrongSubType } from "../../../message/enums";
import type { NewTaskData } from "../../../message/game/PlayerLevelMsg";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import { VQBeStrongTbl, VQGamePanelTbl, VQPlayerLevelTbl } from "../../tbl";
import * as types from "./adviceTypes";
import { VQBeStrongConfig } from "./VQBeStrongConfig";
import { AdviceState, type VQBeStrongItemBaseData } from "./VQBeStrongItemBaseData";

type AdviceClass = new (tbl: VQBeStrongTbl, jump: VQGamePanelTbl) => VQBeStrongItemBaseData;

export interface IBeStrongClv {
  clv: number;
  /**
   * Undefined when the table has no row for this level.
   */
  tbl: VQPlayerLevelTbl | undefined;
  /** The record's own list. */
  taskArr: NewTaskData[];
}

export interface IBeStrongSystem {
  nodeType: 1;
  sysType: number;
  children: VQBeStrongItemBaseData[];
}

export type IBeStrongTreeNode = IBeStrongSystem | VQBeStrongItemBaseData;

/** The lists of advice, and the player's standing in his title. */
export class VQBeStrongDataMgr {
  static get ins(): VQBeStrongDataMgr {
    return single(VQBeStrongDataMgr);
  }

  private readonly classes = new Map<number, AdviceClass>();

  init(): void {
    this.classes
      .set(VQBeStrongSubType.AutoTreasure, types.VQBeStrongType8)
      .set(VQBeStrongSubType.TreasureRoom, types.VQBeStrongType10)
      .set(VQBeStrongSubType.Bag, types.VQBeStrongType22)
      .set(VQBeStrongSubType.TreasureEventShop, types.VQBeStrongType29)
      .set(VQBeStrongSubType.MainTreasure, types.VQBeStrongType32)
      .set(VQBeStrongSubType.CrackEvent, types.VQBeStrongType37);
  }

  getClvData(): IBeStrongClv {
    const { cLv, playerData } = DC.selfVo;
    return { clv: cLv, tbl: VQPlayerLevelTbl.getCfg(cLv), taskArr: playerData.taskArr };
  }

  /**
   * Gives the class itself, not an object; getData constructs it with the row and its panel.
   */
  creatSubTypeData(type: number): AdviceClass | undefined {
    return this.classes.get(type);
  }

  /** Closed advice is left out. What is recommended comes first, and so does its system. */
  getData(key: number): IBeStrongSystem[] {
    const open = VQBeStrongTbl.getAllCfg()
      .filter((row) => row.type === key)
      .flatMap((row) => {
        // A row whose sub type has no class, or whose panel isn't in the table, becomes an empty
        // array and so drops out of the list without an error.
        const Advice = this.creatSubTypeData(row.sub_type);
        const jump = VQGamePanelTbl.getCfg(row.gamePanel);
        return Advice && jump ? new Advice(row, jump) : [];
      })
      .filter((advice) => advice.getState() !== AdviceState.Closed)
      .sort((a, b) => a.getState() - b.getState() || a.tbl.sort - b.tbl.sort);
    // The warning has room for two: what brings nothing now makes way.
    const due = open.filter((advice) => advice.getState() === AdviceState.Recommended);
    // With three open and two recommended, the power list shows just those two. With one or none
    // recommended it shows all three, so it never shrinks to a single entry for that reason.
    const told = key === VQBeStrongConfig.power && due.length > 1 ? due : open;
    // A Set keeps the order of first appearance, so systems follow their best advice: sorted
    // advice of systems 4, 1, 4 gives 4 and then 1.
    return [...new Set(told.map(({ tbl }) => tbl.system))].map((sysType) => ({
      nodeType: 1,
      sysType,
      children: told.filter(({ tbl }) => tbl.system === sysType),
    }));
  }
}
