/*
 * Shows two lists, chosen by the controller m_c1: fights over cars, and the player's past cars.
 * Opening it asks the manager for both and at once draws what the manager already holds, so older
 * rows stand until the replies come. While it is open, news of the player's own cars makes it ask
 * for the fights again.
 */
import { UI_VQGuildEscortLogView } from "../../../res/ui/VQGuildEscort";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { DateUtil } from "../../utils/DateUitl";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { goodsRow, showCar } from "./showCar";
import { type CarFight, VQGuildEscortMgr } from "./VQGuildEscortMgr";

const FIGHTS = 0;

/** Who has stopped whom, and the player's carts that have come home. */
export class VQGuildEscortLogView extends FUIBase<UI_VQGuildEscortLogView> {
  static override ui = UI_VQGuildEscortLogView;
  protected override readonly follows = [
    EventName.VQ_GUILD_ESCORT_FIGHTLOG,
    EventName.VQ_GUILD_ESCORT_HISTORY,
    EventName.SERVER_TIME_UPDATE,
  ];

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.redraw);
  }

  override onEnable(): void {
    E.ins
      // It comes when somebody has been at one of his carts.
      .on(EventName.VQ_GUILD_ESCORT_SELF_CARINFO, this, () => VQGuildEscortMgr.getCarryCarLog());
    this.inquire();
    this.redraw();
  }

  protected override inquire(): void {
    VQGuildEscortMgr.getCarryCarLog();
    VQGuildEscortMgr.getCarryCarHistory();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { fightLogs, escortHistory } = VQGuildEscortMgr.ins;
    const isFights = ui.m_c1.selectedIndex === FIGHTS;
    ui.m_empty.visible = (isFights ? fightLogs : escortHistory).length === 0;
    if (isFights)
      ui.m_fights.setData(fightLogs, (fight, cell) => {
        // The head belongs to the other side: the robber if the car was the player's, otherwise
        // the car's owner.
        const other = isOwn(fight) ? fight.carryUser : fight.user;
        // meetId is a position in the goods row's rewards. The item is shown only if the robber
        // won it.
        const stake = goodsRow(fight)?.reward.at(fight.meetId);
        showPlayerHead(cell.m_head, other, cell);
        cell.m_words.text = wordsOf(fight);
        cell.m_time.text = DateUtil.pastTimeDesc(fight.time);
        cell.m_reward.show(fight.win && stake ? [stake] : []);
        // win is the robber's. A row is "new" when the fight went the player's way: his own car
        // held out (win false, own true), or his robbery succeeded (win true, own false).
        cell.m_rowBg.state = fight.win === isOwn(fight) ? "normal" : "new";
      });
    else
      ui.m_history.setData(escortHistory, (car, cell) => {
        showCar(car, cell.m_car, 0.44);
        cell.m_name.text = goodsRow(car)?.name ?? "";
        const { length } = car.carryUser;
        cell.m_robbed.text = length > 0 ? `路上少了${length}样` : "一样没少";
        cell.m_time.text = DateUtil.pastTimeDesc(car.endTime);
      });
  }
}

/** The cart was the player's. */
const isOwn = ({ user }: CarFight): boolean => user.username === DC.selfVo.username;

function wordsOf(fight: CarFight): string {
  const { user, carryUser, win } = fight;
  if (isOwn(fight)) return win ? `${carryUser.nickname}借走一样` : `${carryUser.nickname}没借着`;
  return win ? `从${user.nickname}那里借走一样` : `没从${user.nickname}那里借着`;
}
