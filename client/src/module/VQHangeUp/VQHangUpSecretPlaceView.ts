/*
 * Draws one watch post: its boss, the level reached, what unlocks the next one and the daily
 * reward with its button. Each redraw has the controller's data refresh the place and then paints
 * from it. The claim goes out through the controller, and its answer raises the event that this
 * view follows.
 */
import { EnumVQHangUpSecretPlace, OutPutKind } from "../../../message/enums";
import { UI_VQHangUpSecretPlaceView } from "../../../res/ui/VQHangUpBun";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { showMonster } from "../../utils/VQViewUtils";
import { VQHangUpCtr } from "./VQHangUpCtr";

/** The tallest ends below his name. */
const BOSS_SCALE = 0.58;

/** The post at which the companions watch a wanted boss, and its daily share. */
export class VQHangUpSecretPlaceView extends FUIBase<UI_VQHangUpSecretPlaceView> {
  static override ui = UI_VQHangUpSecretPlaceView;
  protected override readonly follows = [EventName.VQ_HANGUP_TIME_CHANGED];

  private type = EnumVQHangUpSecretPlace.BossWanted;
  private shownMonster = 0;

  override onEnable(type?: EnumVQHangUpSecretPlace): void {
    // Opened without a type, it keeps the one shown before.
    this.type = type ?? this.type;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, type } = this;
    const ctr = VQHangUpCtr.ins;
    // This must come before the place is read, because isReward is what refreshes its fields.
    const isDue = ctr.secretPlaceData.isReward(type);
    const place = ctr.secretPlaceData.getDataByType(type);
    if (!place) return this.close();
    const reached = place.curLv > 0;
    // A post with no boss is not due either, so reached has to be tested too, or it would pass for
    // claimed.
    const claimed = reached && !isDue;
    ui.m_stage.icon = place.bgIcon;
    ui.m_txt_name.title = reached ? place.name : "还没人可盯";
    ui.m_txt_lv.setVars({ level: place.curLv, top: place.maxLv });
    ui.m_txt_desc.text = reached ? place.desc : "伙伴们替你盯着告示上的人，每天分你一份赏钱。";
    ui.m_txt_next.visible = place.showDesc;
    ui.m_txt_next.setVars({ hint: place.tipsDesc });
    ui.m_list_reward.show(place.award, { claimed });
    ui.m_btn_award.show(
      { reached, claimed },
      () => ctr.getOutPutMsg(OutPutKind.SecretPlace, type),
      { why: place.tipsDesc },
    );
    const [monster = 0] = place.monosters;
    // The time event also comes with every tick of the controller, so the model is loaded only
    // when the boss changes. With no boss the id is 0, which equals the starting value.
    if (monster !== this.shownMonster) void showMonster(monster, ui.m_monster, BOSS_SCALE);
    this.shownMonster = monster;
  }
}
