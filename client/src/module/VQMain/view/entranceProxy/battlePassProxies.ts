/*
 * Shows the icon of a battle pass while that pass runs, and opens its view with a scaling window.
 * The base class does all the work: it looks the pass up by type in the player's data when the
 * passes change or a new day starts. The subclasses supply the view, the type and the sign.
 */
import type { MainSignKey } from "../../../../../../art/things";
import { enumBPType } from "../../../../../message/enums";
import { signURL } from "../../../../../res/ui/VQCommon";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FGUIManager, type UIInfo, UINameConst } from "../../../../manager/FGUI";
import { ServerTime } from "../../../../utils/ServerTime";
import { EntranceProxyBase } from "./EntranceProxyBase";

/** The icon of a pass: shown while the pass runs. */
export abstract class VQBattlePassProxyBase extends EntranceProxyBase {
  /**
   * These three are set by the subclass after the base constructor has returned, so nothing in a
   * constructor here may read them; `start` comes later and can.
   */
  protected abstract readonly _uiInfo: UIInfo;
  protected abstract readonly _bpType: enumBPType;
  protected abstract readonly _sign: MainSignKey;

  override addEvent(): void {
    E.ins
      .on(EventName.VQ_BATTLE_PASS_DATA_CHANGED, this, this._refreshEntrance)
      .on(EventName.ON_EVERY_DAY, this, this._refreshEntrance);
  }

  override _refreshEntrance(): void {
    // Takes the first pass of the type; with no list or an empty one the icon is hidden.
    const pass = DC.selfVo.bpData.getBPByType(this._bpType)?.[0];
    // The end itself no longer counts: a pass with `eT` 1000 shows at server second 999 and is
    // hidden at 1000.
    this._setBtnVisible(!!pass && pass.eT > ServerTime.serverTime);
  }

  override _setEntranceIcon(): void {
    this._btn.icon = signURL(this._sign);
  }

  override _onClickEntrance(): void {
    FGUIManager.ins.createOrOpenPanel2(this._uiInfo, { showAni: enumWindowAniType.Scale });
  }
}

/**
 * A further pass needs the same three values and no method.
 */
export class VQBattlePassLoginDayProxy extends VQBattlePassProxyBase {
  protected readonly _uiInfo: UIInfo = UINameConst.VQBattlePassLoginDayView;
  protected readonly _bpType: enumBPType = enumBPType.loginDay;
  protected readonly _sign: MainSignKey = "calendar";
}

export class VQBattlePassTanBaoProxy extends VQBattlePassProxyBase {
  protected readonly _uiInfo: UIInfo = UINameConst.VQBattlePassTanBaoView;
  protected readonly _bpType: enumBPType = enumBPType.career;
  protected readonly _sign: MainSignKey = "pickaxe";
}

export class VQBattlePassXunBaoProxy extends VQBattlePassProxyBase {
  protected readonly _uiInfo: UIInfo = UINameConst.VQBattlePassXunBaoView;
  protected readonly _bpType: enumBPType = enumBPType.lottery3;
  protected readonly _sign: MainSignKey = "treasureMap";
}
