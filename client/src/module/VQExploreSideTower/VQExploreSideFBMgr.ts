/*
 * Sends a player's steps through a side maze to the server and passes the returned runs on as
 * events. Fight cells start a combat instead of sending a step. The manager keeps no run itself:
 * listeners get the whole run with each event, after the loot has been booked. Its handlers are
 * registered in the constructor, so they exist from the first use of `ins`.
 */
import { eCmdType } from "../../../message/commands";
import type { SideMazeRun } from "../../../message/commands/exploration";
import { eTeamtype } from "../../../message/enums";
import { fromJson, type InventoryText } from "../../../message/json";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import type { VQExploreSideFBTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { FGFight, levelOptions } from "../combat/manager/FGFight";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import type { ServerWorldOptions } from "../combat/world/BattleWorld";
import { cellFightId, getXYString, layoutOf, MazeNodeType } from "./rules";

const FIRST_ENTER_KEY = "VQSideFB_firstEnter";

/**
 * A fight whose id is the packed number of its cell, while the level to play is handed over
 * separately.
 */
class FGFightSideMaze extends FGFight {
  readonly type = eTeamtype.sideMaze;

  constructor(
    cellId: number,
    private readonly mainLevelId: number,
  ) {
    super(cellId);
  }

  protected worldOptions(): ServerWorldOptions {
    return levelOptions(this.mainLevelId);
  }
}

/** The steps through a side maze. The server keeps the run, and sends it whole with every answer. */
export class VQExploreSideFBMgr {
  static get ins(): VQExploreSideFBMgr {
    return single(VQExploreSideFBMgr);
  }

  constructor() {
    GSMIns.onGranted(eCmdType.sideFB_init, this, ({ value1: [, run], value2: [, mazeId] }) =>
      E.ins.event(EventName.VQ_EXPLORE_SIDE_FB_DATA_INIT, [mazeId, fromJson(run)]),
    );
    // This answer names the cell, so its key goes along with the event. The final box has no cell,
    // and its answer is handled where it is asked for.
    GSMIns.onGranted(
      eCmdType.sideFB_event,
      this,
      ({ value1: [, run, inv], value2: [, id, x, y] }) =>
        this.onStep(id, fromJson(run), inv, getXYString(x, y)),
    );
  }

  static sendGetBoxReward(mazeId: number): void {
    const { ins } = VQExploreSideFBMgr;
    ask(ins, eCmdType.sideFB_reward, { value: [mazeId] }, ({ value1: [, run, inv] }) =>
      ins.onStep(mazeId, fromJson(run), inv),
    );
  }

  /**
   * The cell must exist in the maze's layout, or reading its type throws. Whether it can be
   * reached is not checked here. For a fight the cell is packed into the id: maze 12, column 3,
   * row 4 becomes 120304, and `tmpStr` holds the main level.
   */
  openCell(maze: VQExploreSideFBTbl, x: number, y: number): void {
    const { type, tmpStr } = layoutOf(maze)[getXYString(x, y)];
    if (type !== MazeNodeType.Fight) ask(this, eCmdType.sideFB_event, { value: [maze.id, x, y] });
    else
      VQServerCombatMgr2.ins.begin(new FGFightSideMaze(cellFightId(maze.id, x, y), Number(tmpStr)));
  }

  /** Of this player, on this device. */
  get isFirstEnter(): boolean {
    // Stored under the username, so a second account on the device has its own first visit.
    return !LocalUtil.getAnyLocal(FIRST_ENTER_KEY, DC.selfVo.username);
  }

  noteEntered(): void {
    LocalUtil.setAnyLocal(FIRST_ENTER_KEY, 1, DC.selfVo.username);
  }

  private onStep(mazeId: number, run: SideMazeRun, loot: InventoryText, xy?: string): void {
    // Loot is booked before the event goes out, so listeners already find the new stock.
    DC.addInventoryToC(fromJson(loot));
    DC.floatInv2(fromJson(loot));
    E.ins.event(EventName.VQ_EXPLORE_SIDE_FB_DATA_CHANGED, [mazeId, run, xy]);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_EXPLORE_SIDE_FB_DATA_INIT]: [mazeId: number, run: SideMazeRun];
    [EventName.VQ_EXPLORE_SIDE_FB_DATA_CHANGED]: [
      mazeId: number,
      run: SideMazeRun,
      openedCell: string | undefined,
    ];
  }
}
