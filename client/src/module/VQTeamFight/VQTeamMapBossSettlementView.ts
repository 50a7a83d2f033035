/*
 * Closes a fight against the map's boss with its outcome, the harm done by each hero's side and
 * the team's place in the ranking. The harm is worked out once on opening from the recorded
 * fights, while the place is shown from what is known and again when the ranking's update comes.
 * Whatever is to follow is passed in as `goOn` and runs when the page is disabled.
 */
import { ActorType } from "../../../message/enums";
import { UI_VQTeamMapBossSettlementView } from "../../../res/ui/VQTeamFight";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQMapBossTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { holdPopups } from "../popup/besidePopups";
import { endSound } from "../VQFightSettlement/endSound";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { runStatistics } from "./runStatistics";

/** After the map's boss: what each member has done to him, and how the town ranks the team. */
export class VQTeamMapBossSettlementView extends FUIBase<UI_VQTeamMapBossSettlementView> {
  static override ui = UI_VQTeamMapBossSettlementView;
  override blockOther = true;

  private goOn: (() => unknown) | undefined;

  override onAwake(): void {
    this.ui.m_btn_next.onClick(this, () => this.close());
  }

  override onEnable(goOn?: () => unknown): void {
    holdPopups(this);
    const { ui } = this;
    const { data } = VQTeamCtrl;
    this.goOn = goOn;
    // The room names the boss's land; without a room, the boss last chosen in the element lord's
    // data is taken.
    const boss = VQMapBossTbl.getCfg(data.getRoom()?.mainland ?? data.eleLord.currCfgId);
    ui.m_bg.url = boss ? `dynamic/ui/uibg/${boss.main_bg}.jpg` : "";
    ui.m_boss.url = boss ? `dynamic/ui/VQTeam/${boss.name}.png` : "";
    ui.m_isWon.selectedIndex = Number(data.isLastFightWon);
    this.openSoundId = endSound(data.isLastFightWon);
    this.showHarm();
    // Listening starts before the request, so that the answer finds the page ready; until then
    // `showPlace` shows the place already stored.
    E.ins.on(EventName.VQ_TEAM_ELEMENT_LORD_RANK_UPDATED, this, this.showPlace);
    VQTeamCtrl.rTeamElementLordRank();
    this.showPlace();
    ui.m_ani_in.play();
  }

  override onDisable(): void {
    const { goOn } = this;
    this.goOn = undefined;
    goOn?.();
  }

  private showPlace(): void {
    const { ownPlace } = VQTeamCtrl.data.eleLord;
    // A place of 0 means that there is none to show, and the text stays blank.
    this.ui.m_place.text = ownPlace > 0 ? `全服第${ownPlace}名` : "";
  }

  /** As the ranking weighs it: with what went beyond his last breath. */
  private showHarm(): void {
    const { units, statMap } = runStatistics(VQTeamCtrl.data.waveFights.values());
    // Adds up every unit of the team, so the harm of pets and lingbao counts for their hero.
    const harmOf = (team: number) =>
      units
        .filter(({ actor }) => (actor.team ?? 0) === team)
        .reduce((sum, { uid }) => sum + (statMap.get(uid)?.unclampDamage ?? 0), 0);
    // One row for each hero; lingbao units are kept out, since their actor can be the hero himself
    // and he would be listed twice.
    const heroes = units.flatMap(({ actor, isLingbao }) =>
      actor.type === ActorType.Hero && !isLingbao ? { actor, harm: harmOf(actor.team ?? 0) } : [],
    );
    heroes.sort((a, b) => b.harm - a.harm);
    const total = heroes.reduce((sum, { harm }) => sum + harm, 0);
    this.ui.m_total.text = StringUtils.convertNum(total);
    const members = VQTeamCtrl.data.getRoom()?.teamMembers;
    this.ui.m_list.setData(heroes, ({ actor, harm }, cell) => {
      cell.m_head.setOtherHead(actor.headIcon, 0, 0, 0, actor.showPlayerArgs.sex);
      opensCard(cell, members?.at(actor.team ?? 0)?.username);
      cell.m_name.text = actor.name;
      // Each bar is a share of the listed heroes' total: 600, 300 and 100 fill 60%, 30% and 10%.
      // The floor of 1 covers a fight without any harm.
      cell.m_bar.max = Math.max(total, 1);
      cell.m_bar.value = harm;
      cell.m_harm.text = StringUtils.convertNum(harm);
    });
  }
}
