import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { ResManager } from "../../../../manager/ResManager";
import { signURL } from "../../../../../res/ui/VQCommon";
import { VQActivityManager } from "../../../VQActivity/VQActivityManager";
import { EntranceProxyBase } from "./EntranceProxyBase";

const SEA_TRAIL_SKELETON = "dynamic/uieffect/petGo/dz_lingshoushilian";

/** The icon of an activity position: shown while the position has a hall, which a tap opens. */
export class ActivityProxyBase extends EntranceProxyBase {
  override addEvent(): void {
    E.ins.on(EventName.ACTIVITY_DATA_CHANGE, this, this._refreshEntrance);
  }

  override _refreshEntrance(): void {
    this._setBtnVisible(!!VQActivityManager.ins.getHall(Number(this._key)));
  }

  override _setEntranceIcon(): void {
    this._btn.icon = signURL(this._params.btnName || "lantern");
  }

  override _onClickEntrance(): void {
    const args = [Number(this._key), this._params.hallType];
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQActivityHallView2, { args });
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
