/*
 * Ties each activity icon to a numbered position in `VQActivityManager`, which knows whether the
 * position is open, how many red dots it has and what a tap opens. A refresh registers the proxy,
 * asks for its visibility and recounts the dot; the manager can also set the visibility through
 * `setEntranceVisible`. The subclasses change just the picture or the tap. `onDestroy` takes the
 * proxy out of the manager again.
 */
import { timer } from "../../../../../../engine";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { ResManager } from "../../../../manager/ResManager";
import { signURL } from "../../../../../res/ui/VQCommon";
import { type ActivityEntrance, VQActivityManager } from "../../../VQActivity/VQActivityManager";
import { EntranceProxyBase } from "./EntranceProxyBase";

const SEA_TRAIL_SKELETON = "dynamic/uieffect/petGo/dz_lingshoushilian";
/** Loot comes piece by piece, and a dot may rest on it. */
const RECOUNT_MS = 1000;

/** The icon of an activity position: shown while one of its activities is open. */
export class ActivityProxyBase extends EntranceProxyBase implements ActivityEntrance {
  /**
   * The first two events refresh the whole entrance, the last two merely recount its dot after a
   * delay.
   */
  override addEvent(): void {
    E.ins
      .on(EventName.ACTIVITY_DATA_CHANGE, this, this._refreshEntrance)
      .on(EventName.REFRESH_GIFT_DATA, this, this._refreshEntrance)
      .on(EventName.ON_ACTiVITY_RERREFRESH, this, this.recountSoon)
      .on(EventName.STOCK_CHANGED, this, this.recountSoon);
  }

  /** The manager forgets its entrances whenever the list comes anew. */
  override _refreshEntrance(): void {
    const activities = VQActivityManager.ins;
    activities.registerEntrance(this.pos, this);
    this.setEntranceVisible(this.pos, activities.getEntranceVisible(this.pos));
    this.recount();
  }

  setEntranceVisible(_pos: number, visible: boolean): void {
    this._setBtnVisible(visible);
    // Comes after the visibility, because `VQGeneralEntrance` sets its picture only on a button
    // that is visible by then.
    if (visible) this._setEntranceIcon();
  }

  override _setEntranceIcon(): void {
    this._btn.icon = signURL(this._params.btnName || "lantern");
  }

  override _onClickEntrance(): void {
    VQActivityManager.ins.openActivity(this.pos, this._params.hallType);
  }

  /**
   * Without this the manager would go on holding a proxy whose button is gone.
   */
  override onDestroy(): void {
    VQActivityManager.ins.unregisterEntrance(this.pos, this);
    super.onDestroy();
  }

  /**
   * The key is the position written as text, so "12" gives 12; a key that is no number would give
   * NaN.
   */
  private get pos(): number {
    return Number(this._key);
  }

  private recountSoon(): void {
    if (this._btn.visible) timer.once(RECOUNT_MS, this, this.recount);
  }

  private recount(): void {
    // With a `reddotName` the dot was bound to the red dot manager in `start`, and a count here
    // would fight with it.
    if (!this._params.reddotName)
      this._btn.m_red.visible = VQActivityManager.ins.getPosReddotCount(this.pos) > 0;
  }
}

/** Its picture is the position's own. */
export class VQGeneralEntrance extends ActivityProxyBase {
  /**
   * Key "12" loads `12.png`. While the button is hidden the picture is left alone, and
   * `setEntranceVisible` asks again once it shows.
   */
  override _setEntranceIcon(): void {
    if (this._btn.visible)
      this._btn.icon = `dynamic/activity/activityEntranceViewIcon/${this._key}.png`;
  }
}

export class NuHaiXunZongProxy extends ActivityProxyBase {
  /** The view also opens when its skeleton does not come. */
  override _onClickEntrance(): void {
    void ResManager.loadSpine(SEA_TRAIL_SKELETON).then(() =>
      FGUIManager.ins.createOrOpenPanel(UINameConst.VQActivityNuHaiXunZongView),
    );
  }
}

export class KaiFuQingDianProxy extends ActivityProxyBase {
  override _onClickEntrance(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQActivityKaiFuQingDianView, {
      showAni: enumWindowAniType.Scale,
    });
  }
}
