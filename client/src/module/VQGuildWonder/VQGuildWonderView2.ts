/*
 * Shows a panel around one wonder on the guild's map, with its level, its progress and what the
 * next level gives, and leads on to the larger views. onEnable turns the kind into its map row,
 * draws the texts, moves the map there and lays the two boxes around the wonder. The map may not
 * be ready by then, so refreshPos repeats itself until it is. The map's mode is set in onAwake and
 * put back in onDestroy, and the two must stay a pair.
 */
import { NodeEvent, stage, timer } from "../../../../engine";
import { eUnionWonderType, FakeSLGFixedGridCFGIdEm } from "../../../message/enums";
import { UI_VQGuildWonderView2 } from "../../../res/ui/VQGuildWonder";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, type UIInfo, UINameConst } from "../../manager/FGUI";
import { type AttrPair, VQGuildWorldresTbl, VQPropTbl } from "../../tbl";
import { showWay } from "../kit/showWay";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { mayEnter } from "../VQGuildWorld/mayEnter";
import { VQGuildMapObjInfo } from "../VQGuildWorld/mgr/VQGuildMapObjInfo";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { overPage, propValue } from "./look";
import { levelOf } from "./skills";
import { getScore, isTop, levelProps } from "./rules/wonders";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";

/** The map's controls give way to this one. */
const WONDER_MODE = 3;
/**
 * Distances from the wonder's point to the two boxes; y grows downwards, so BELOW is added and
 * ABOVE subtracted.
 */
const BELOW = 180;
const ABOVE = 400;
const AGAIN_MS = 1000;
const views = UINameConst;

/** What the map tells of the wonder that was tapped there. */
export class VQGuildWonderView2 extends FUIBase<UI_VQGuildWonderView2> {
  static override ui = UI_VQGuildWonderView2;
  override closesOnMask = true;
  protected override readonly follows = [
    EventName.VQ_GUILD_WONDER_DATA_REFRESH,
    EventName.VQ_GUILD_WONDER_BUILD_VAL_REFRESH,
  ];

  type = eUnionWonderType.jiaoban;
  cfg: VQGuildWorldresTbl | undefined = undefined;
  currProps: AttrPair[] = [];
  nextProps: AttrPair[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_build.onClick(this, () => this.enter(views.VQGuildWonderBuildView));
    ui.m_btn_donate.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(views.VQGuildWonderRankView, overPage),
    );
    ui.m_btn_add.onClick(this, () => this.enter(views.VQGuildWonderView));
    E.ins.event(EventName.VQ_SLG_MODE_CHANGE, WONDER_MODE);
  }

  override onEnable(kind: eUnionWonderType): void {
    closeWithoutGuild(this);
    this.type = kind;
    // The map rows of the wonders must follow one another in the order of the kinds: kind 1 is
    // Wonder1 itself, kind 3 is two rows further.
    this.cfg = VQGuildWorldresTbl.getCfg(FakeSLGFixedGridCFGIdEm.Wonder1 + kind - 1);
    this.redraw();
    // In the middle of the screen there is room for all of it.
    void FakePlaySLGMgr.ins.changeMapPosByPoint(this.cfg?.position[0] ?? 0);
    this.refreshPos();
    // The map moves with the middle of the screen.
    stage.on(NodeEvent.RESIZE, this, () => timer.callLater(this, this.refreshPos));
  }

  override onDestroy(): void {
    E.ins.event(EventName.VQ_SLG_CLEAR_MAP_CLICK_EFFECT);
    // Mode 0 ends the one set in onAwake; without it the map's controls would stay out of the way.
    E.ins.event(EventName.VQ_SLG_MODE_CHANGE, 0);
  }

  protected override redraw(): void {
    const { ui, type: kind } = this;
    const level = levelOf(kind);
    const isFinished = isTop(kind, level);
    const [score, need] = getScore(kind, VQGuildSLGDataMgr.ins.wonderData[kind]);
    this.currProps = levelProps(kind, level).map(([key, value]) => [key, value]);
    // Matched with currProps by index, so both levels must list their properties in the same
    // order. Zero values are therefore kept here, and at the top level this list is not read.
    this.nextProps = levelProps(kind, level + 1).map(([key, value]) => [key, value]);
    ui.m_lab_name.text = VQGuildWonderMgr.ins.getName(kind);
    ui.m_lab_level.setVars({ lv: level });
    showWay(ui.m_progress, score, isFinished ? undefined : need);
    ui.m_list_prop.setData(this.currProps, (now, cell, at) => {
      cell.m_title.text = `全体${VQPropTbl.getName(now[0])}`;
      cell.m_value.text = propValue(now);
      cell.m_c1.selectedIndex = Number(isFinished);
      if (!isFinished) cell.m_next.text = propValue(this.nextProps[at]);
    });
  }

  private enter(view: UIInfo): void {
    // Both larger views are let through by the one condition of VQGuildWonderView.
    if (mayEnter(views.VQGuildWonderView.uiName))
      FGUIManager.ins.createOrOpenPanel2(view, { ...overPage, args: this.type });
  }

  /** Around the wonder, wherever the map shows it. */
  refreshPos(): void {
    const { container } = VQGuildMapObjInfo.ins;
    // Without a map row, position 0 is looked up instead.
    const cell = FakePlaySLGMgr.ins.mapGridDatas[this.cfg?.position[0] ?? 0];
    if (!container || !cell) return timer.once(AGAIN_MS, this, this.refreshPos);
    // The map has its own offset and scale, so the point goes from the map to the screen and from
    // there into this view. If it lands at y 600, m_box_pos stands at 780 and m_box_tip at 200.
    const on = container.localToGlobal(cell.x, cell.y + VQGuildSLGDataMgr.ins.halfH);
    const { x, y } = this.ui.globalToLocal(on.x, on.y);
    this.ui.m_box_pos.setXY(x, y + BELOW);
    this.ui.m_box_tip.setXY(x, y - ABOVE);
  }
}
