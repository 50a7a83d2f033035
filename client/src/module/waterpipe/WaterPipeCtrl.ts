import { timer, tweens } from "../../../../engine/core";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundSceneName, SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import { DianluLevelTbl } from "../../tbl";
import { flowsFrom, isLit } from "./rules/flows";
import type { Group } from "./rules/Group";
import { faultOf, type PipeBoard, PipeType, readCircuit } from "./rules/pipes";
import type { WaterPipeView } from "./WaterPipeView";
import type { WaterTile } from "./WaterTile";

export const PipeConfig = {
  /** A quarter turn of a tile, and the turn by which a new one shows itself. */
  tilerotationtime: 150,
  /** From a board's reset to the one that the item brings. */
  delaytime: 160,
};

/** The light that runs along a flow whose colour has arrived. */
export interface HighLight {
  isStart: boolean;
  isComplete: boolean;
  clear(): void;
}

const TERMINALS = [PipeType.kong, PipeType.qiddian, PipeType.zhongdian];

/** The board of the pipe circuit: it opens the puzzle, rebuilds the flows, and tells when it is solved. */
export class WaterPipeCtrl implements PipeBoard {
  static get ins(): WaterPipeCtrl {
    return single(WaterPipeCtrl);
  }

  mapdata: WaterTile[][] = [];
  answerdata: readonly (readonly number[])[] = [];
  startRoadList: WaterTile[] = [];
  endTile: WaterTile[] = [];
  _groupList: Group[] = [];
  highLightTileDic: Record<string, HighLight | undefined> = {};
  level = 1;
  totalStep = 0;
  step = 0;
  isSuccess = false;
  /** The side line that has opened the puzzle, or 0. */
  evtId = 0;
  _islock = false;
  _closegame = false;

  private view: WaterPipeView | undefined;
  /** Tiles that are turning just now. */
  private turning = 0;

  openForSideLine(evtId: number): void {
    const begin = (view: WaterPipeView) => {
      this.evtId = evtId;
      view.beginSideLine(evtId);
    };
    this.openOrCloseView(true, true, begin, enumWindowAniType.Scale);
  }

  openOrCloseView(
    open: boolean,
    showBackBtn = true,
    callback?: (view: WaterPipeView) => void,
    aniType = 0,
  ): void {
    if (!open) {
      const isOpen = this.view?.isOpening;
      this.view = undefined;
      if (isOpen) FGUIManager.ins.closePanel(UINameConst.Dianlu.uiName, true, aniType);
      return;
    }
    FGUIManager.ins.createOrOpenPanel2(UINameConst.Dianlu, {
      showAni: aniType,
      completeCallback: (view: WaterPipeView) => {
        this.adopt(view);
        view.ui.m_btn_back.visible = showBackBtn;
        callback?.(view);
        FGUIManager.ins.refreshModule();
      },
    });
  }

  /** A view that a map has opened by its name is the puzzle's too. */
  adopt(view: WaterPipeView): void {
    this.view = view;
    SoundUtils.ins.changeScene(SoundSceneName.Dianlu, view);
  }

  closeGame(): void {
    const { view } = this;
    this.evtId = 0;
    if (!view) return;
    tweens.stop(this);
    timer.clearAll(this);
    this.clearTile();
    this._islock = false;
    this._closegame = true;
    this.openOrCloseView(false);
    FGUIManager.ins.refreshModule();
    SoundUtils.ins.recoverChapterMusic(SoundSceneName.Dianlu, view);
  }

  /** Takes a level's row for the next board. A broken one is reported, and the next sound one comes. */
  takeLevel(level: number): DianluLevelTbl | undefined {
    const rows = DianluLevelTbl.rows;
    const from = Math.max(
      0,
      rows.findIndex(({ id }) => id === level),
    );
    const row = [...rows.slice(from), ...rows.slice(0, from)].find((one) => {
      const fault = faultOf(readCircuit(one.circuit));
      if (fault) console.error(`circuit ${one.id} is skipped: ${fault}`);
      return !fault;
    });
    if (!row) return undefined;
    this.level = row.id;
    this.answerdata = row.answer;
    this.totalStep = row.stepslimit;
    return row;
  }

  /** The tiles of a new board, with no step used. */
  setBoard(tiles: WaterTile[][]): void {
    this.clearTile();
    for (const light of Object.values(this.highLightTileDic)) light?.clear();
    this.highLightTileDic = {};
    this.mapdata = tiles;
    this.startRoadList = tiles.flat().filter(({ type }) => type === PipeType.qiddian);
    this.endTile = tiles.flat().filter(({ type }) => type === PipeType.zhongdian);
    this.step = this.turning = 0;
    this.isSuccess = this._islock = this._closegame = false;
    this.checkRoad();
  }

  clearTile(): void {
    this.mapdata = [];
    this._groupList = [];
    this.endTile = [];
    this.startRoadList = [];
    for (const light of Object.values(this.highLightTileDic))
      if (light?.isStart && !light.isComplete) light.clear();
  }

  getTile(row: number, col: number): WaterTile | undefined {
    return this.mapdata[row]?.[col];
  }

  hasTile(): boolean {
    return this.mapdata.some((row) => row.length > 0);
  }

  /** True refuses a tap: the board is locked or solved, or no step is left. */
  checkStep(): boolean {
    return this._islock || this.isSuccess || this.step >= this.totalStep;
  }

  /** Asks once more whoever has said no to a new beginning, and still taps a pipe. */
  askToStartAnew(): boolean {
    const isOver = this.step >= this.totalStep && this.turning === 0;
    if (!isOver || this._islock || this.isSuccess) return false;
    this.view?.onOutOfSteps();
    return true;
  }

  /** False when a tile begins to turn, which is a step; true when it is round. */
  setcd(flag: boolean): void {
    this.turning += flag ? -1 : 1;
    if (!flag) this.step++;
    else this.checkRoad();
    this.view?.onStep();
    if (this.turning === 0) this.judge();
  }

  /** The flows, after every change of the board. */
  checkRoad(): void {
    for (const flow of this._groupList) flow.resetColor();
    this._groupList = flowsFrom(this.startRoadList);
    for (const flow of this._groupList) flow.startChangeColor();
    for (const lamp of this.endTile) lamp.setLit(isLit(this._groupList, lamp));
    this.view?.onFlows();
  }

  /** The board is as the level's answer has it; sources, lamps and empty cells are not looked at. */
  checkAnswers(): boolean {
    const columns = this.answerdata.at(0)?.length ?? 0;
    const isRight = this.answerdata.every((ids, row) =>
      ids.slice(0, columns).every((id, col) => {
        const tile = this.getTile(row, col);
        return !tile || TERMINALS.includes(tile.type) || tile.tileId === id;
      }),
    );
    if (isRight) console.log("答案对上了");
    return isRight;
  }

  /** The colours that have arrived at a lamp of their own. */
  getConnectGroupColorArr(): string[] {
    return this._groupList
      .filter((flow) => flow.isconnect() && flow._list.at(-1)?.color === flow.getColor())
      .map((flow) => flow.getColor());
  }

  isWin(): boolean {
    const flows = this._groupList;
    return (
      flows.every((flow) => flow.isconnect()) &&
      this.endTile.every((lamp) => flows.some((flow) => flow.includeTile(lamp))) &&
      this.hasTile()
    );
  }

  /** Solved is a won board on which every lamp has the oil of its colour; the answer is one such. */
  private judge(): void {
    if (this.isSuccess || !this.hasTile()) return;
    const burn = this.endTile.every((lamp) => isLit(this._groupList, lamp));
    this.isSuccess = this.isWin() && (burn || this.checkAnswers());
    if (this.isSuccess) this.view?.onSolved();
    else this.askToStartAnew();
  }
}
