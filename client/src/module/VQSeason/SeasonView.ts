import { timer, type UIComponent } from "../../../../engine";
import type { Reason } from "../../../message/reason";
import type { ActivityStage } from "../../../res/ui/VQActivity";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { remainTime } from "../VQActivity/page/remainTime";
import { SeasonState, VQSeasonHelper } from "./VQSeasonHelper";
import { VQSeasonRuleAllData } from "./VQSeasonRuleAllData";

export const SEASON_EVENTS = [EventName.VQ_SEASON_NET_DATA_CHANGED, EventName.ON_ORDER_END];

type Frame = Partial<Omit<ActivityStage, keyof UIComponent>>;

/** A screen of the season: its picture and name, the time that is left, and the rules. */
export abstract class SeasonView<UI extends UIComponent = UIComponent> extends FUIBase<UI> {
  protected readonly _msgLock = MsgLock.getOne();
  /** By which the rules know the screen. */
  protected readonly rulePage: number = 0;
  /** Of the screen, in place of the season's name. */
  protected readonly title: string = "";

  protected override readonly follows: readonly EventName[] = SEASON_EVENTS;

  /** The season that is drawn. */
  private drawnId = 0;

  /** What is the screen's own. Each season has a first drawing. */
  protected abstract _refresh(isFirst?: boolean): void;

  override onAwake(): void {
    const { m_btn_back, m_btn_info } = this.frame;
    m_btn_back?.onClick(this, this.onClosePanel);
    m_btn_info?.onClick(this, this._onClickRule);
    if (m_btn_info) m_btn_info.visible = VQSeasonRuleAllData.checkShowInfo(this.rulePage);
  }

  override onEnable(): void {
    this.showFrame();
    this._refresh(true);
    timer.loop(1000, this, this.showTime);
  }

  override onDestroy(): void {
    this._msgLock.clear();
  }

  protected _onClickRule(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSeasonRuleAllView, {
      args: this.rulePage,
      showAni: enumWindowAniType.Scale,
    });
  }

  /** To what is sold in the season; or says that it is over. */
  protected goWhileItRuns(go: () => void): void {
    const reason = VQSeasonHelper.whyOver();
    if (reason) FloatEffect.upItems(reason);
    else go();
  }

  /** To what counts for the season. */
  protected whyNoWay(panel: number): Reason {
    return VQSeasonHelper.whyOver() ?? JumpView.whyNot(panel);
  }

  protected get seasonId(): number {
    return VQSeasonHelper.seasonId;
  }

  private get frame(): Frame {
    return this.ui as unknown as Frame;
  }

  protected override redraw(): void {
    const isNext = this.drawnId !== this.seasonId;
    this.showFrame();
    this._refresh(isNext);
  }

  protected showFrame(): void {
    this.drawnId = this.seasonId;
    const { m_bg, m_name } = this.frame;
    const name = VQSeasonHelper.season?.row.name ?? "";
    if (m_bg) m_bg.url = `dynamic/activity/${name}/bg.png`;
    if (m_name) m_name.text = this.title || name;
    this.showTime();
  }

  protected showTime(): void {
    const { season } = VQSeasonHelper;
    const { m_timeBar } = this.frame;
    if (!m_timeBar || !season) return;
    const isOver = season.state === SeasonState.Ended;
    const left = (isOver ? season.closeTime : season.endTime) - ServerTime.serverTime;
    m_timeBar.title = isOver
      ? `赛季已结束，领奖还剩${remainTime.bare(Math.max(0, left))}`
      : remainTime.standard(Math.max(0, left));
  }
}
