/*
 * Shows one actor's colour, name, head, life and buffs, and keeps the last two current while the
 * fight goes on. onEnable sets what does not change once, then hands player and actor to refresh,
 * which runs at once and again from a 200 ms timer. Each pass reads the live actor anew, so no
 * buff or life is remembered between ticks.
 */
import { timer } from "../../../../engine";
import { Camps } from "../../../message/enums";
import { UI_VQActorInfoView } from "../../../res/ui/VQBattle";
import { FUIBase } from "../../manager/FGUI";
import { VQBuffTbl } from "../../tbl";
import { getActorName } from "../../utils/VQViewUtils";
import { type Actor, type CombatPlayer, getLogicRound } from "../combat/playback";
import { fillSkillText } from "../VQPet/skillText";
import { isOnRim, showActorHead } from "./actorLooks";
import { buffIconUrl, getUIBuffType } from "./buffLooks";

const REFRESH_MS = 200;
/** The grades whose colours head the tip: green and red. */
const CAMP_GRADES = { own: 2, enemy: 6 };

/** One who has been tapped on the field, with all that lies on him. */
export class VQActorInfoView extends FUIBase<UI_VQActorInfoView> {
  static override ui = UI_VQActorInfoView;

  override onEnable([player, actor]: [CombatPlayer, Actor]): void {
    const { ui } = this;
    ui.m_tipBg.quality = actor.camp === Camps.Blue ? CAMP_GRADES.own : CAMP_GRADES.enemy;
    ui.m_name.text = getActorName(actor.initParams);
    showActorHead(ui.m_head, actor);
    ui.m_hp.visible = !isOnRim(actor);
    timer.loop(REFRESH_MS, this, () => this.refresh(player, actor));
    this.refresh(player, actor);
  }

  private refresh(player: CombatPlayer, actor: Actor): void {
    const { ui } = this;
    // A buff without a table row is dropped here, so m_none also shows for an actor who has only
    // such buffs.
    const buffs = actor.buffs.flatMap((buff) => {
      const row = VQBuffTbl.getCfg(buff.buffID);
      return row ? [{ ...buff, row }] : [];
    });
    ui.m_hp.set({ max: actor.hpMax, value: Math.max(0, actor.hp) });
    ui.m_none.visible = buffs.length === 0;
    ui.m_list.setData(buffs, ({ row, stackNum, endRound, level }, cell) => {
      // Held at 1 or more: with endRound 7, round 5 gives 2, and round 7, where the difference is
      // 0, still gives 1.
      const rounds = Math.max(1, endRound - getLogicRound(player));
      cell.m_icon.icon = buffIconUrl(row);
      cell.m_title.text = stackNum > 1 ? `${row.name} ${stackNum}层` : row.name;
      cell.m_type.selectedIndex = getUIBuffType(row);
      cell.m_rounds.text = row.buffTime > 0 ? `剩余${rounds}回合` : "持续整场";
      cell.m_desc.text = fillSkillText(row.desc, level);
    });
  }
}
