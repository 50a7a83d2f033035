import { timer } from "../../../../../../engine";
import { GambleStoneStage } from "../../../../../message/enums";
import type { ButtonGambleStone } from "../../../../../res/ui/VQMainFunction";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { DateUtil } from "../../../../utils/DateUitl";
import { ServerTime } from "../../../../utils/ServerTime";
import { EntranceFrom } from "../../../../VQDefines";
import { VQGambleStoneData } from "../../../VQGambleStone/VQGambleStoneData";
import { VQGambleStoneAuctionData } from "../../../VQGambleStoneAuction/VQGambleStoneAuctionData";
import { EntranceProxyBase } from "./EntranceProxyBase";

const OPEN_TIME_PICTURES = "dynamic/icon/VQgambleStone/opentime/";
const BUBBLE_MS = 3000;

/** On the camp site, on every day with live stones or an auction. */
export class GambleStoneProxy extends EntranceProxyBase<ButtonGambleStone> {
  private showsBubble = false;

  override addEvent(): void {
    E.ins
      .on(EventName.VQ_GAMBLE_STONE_DATA_CHANGED, this, this._setEntrance)
      .on(EventName.VQ_GAMBLE_STONE_STAGE_CHANGED, this, this._onStageChanged)
      .on(EventName.VQ_GAMBLE_STONE_CLOSE_ENTRANCE, this, this._closeEntrance)
      .on(EventName.VQ_GAMBLE_STONE_OPEN_ENTRANCE, this, this._openEntrance);
  }

  override _refreshEntrance(): void {
    this._setEntrance();
  }

  _setEntrance(): void {
    const { gsData, breakEnd } = VQGambleStoneData.ins;
    // From one stone to the next the market stays open.
    this._btn.m_c1.selectedIndex = Number(!!gsData || breakEnd > ServerTime.serverTime);
    if (VQGambleStoneData.ins.setting ?? VQGambleStoneAuctionData.ins.setting) this._openEntrance();
    else this._closeEntrance();
  }

  /** Shows when today's next bout opens, if one is left. */
  _setTipState(show: boolean): void {
    const { openTimeArr, showOpenTimeArr } = VQGambleStoneData.ins;
    const second = ServerTime.serverTime - DateUtil.getZeroToday();
    const next = show ? openTimeArr.findIndex((opening) => opening > second) : -1;
    this._btn.m_c2.selectedIndex = Number(next >= 0);
    if (next >= 0) this._btn.m_time.url = `${OPEN_TIME_PICTURES}${showOpenTimeArr[next]}.png`;
  }

  playBubble(): void {
    if (this.showsBubble) return;
    this.showsBubble = true;
    const { m_appear, m_circle } = this._btn;
    m_appear.play(() => {
      m_circle.play(null, -1);
      timer.once(BUBBLE_MS, this, this.endBubble);
    });
  }

  private endBubble(): void {
    this._btn.m_circle.stop();
    this._btn.m_disappear.play(() => (this.showsBubble = false));
  }

  /** It calls for a stone that comes up for sale, not for each step that the stone takes. */
  private _onStageChanged(stage: GambleStoneStage): void {
    if (!this._btn.visible) return;
    this._setTipState(true);
    if (stage === GambleStoneStage.Sale) this.playBubble();
  }

  private _openEntrance(): void {
    this._setBtnVisible(this._params.args === EntranceFrom.MainCampsite);
    // The openings are those of the live stones: an auction has none of them.
    this._setTipState(this._btn.visible && VQGambleStoneData.ins.setting !== undefined);
  }

  private _closeEntrance(): void {
    this._setBtnVisible(false);
    this._setTipState(false);
  }
}
