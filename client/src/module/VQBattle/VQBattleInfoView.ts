/*
 * Lists the actors of one camp with head, life and buffs, and reports the one who is tapped. The
 * camp switch, a 250 ms timer and the opening itself all end in the same refresh, which reads the
 * chosen camp from the control and builds the list from the live player. An actor whose life is
 * gone stays listed, marked as dead, as long as player.actors holds him.
 */
import { timer } from "../../../../engine";
import { ActorType, Camps } from "../../../message/enums";
import { UI_VQBattleInfoView } from "../../../res/ui/VQBattle";
import { FUIBase } from "../../manager/FGUI";
import { VQBuffTbl } from "../../tbl";
import { getActorName } from "../../utils/VQViewUtils";
import type { Actor, CombatPlayer } from "../combat/playback";
import { showActorHead } from "./actorLooks";
import { buffIconUrl, getUIBuffType } from "./buffLooks";

export { getUIBuffType, UIBuffType } from "./buffLooks";

const REFRESH_MS = 250;
const LISTED = [ActorType.Hero, ActorType.Monster, ActorType.Pet];

/** Everybody of one camp with his life and his buffs, while the fight goes on behind it. */
export class VQBattleInfoView extends FUIBase<UI_VQBattleInfoView> {
  static override ui = UI_VQBattleInfoView;

  override onEnable([player, onPick]: [CombatPlayer, (actor: Actor) => void]): void {
    const refresh = () => this.refresh(player, onPick);
    this.ui.m_camp.onChanged(this, refresh);
    timer.loop(REFRESH_MS, this, refresh);
    refresh();
  }

  private refresh(player: CombatPlayer, onPick: (actor: Actor) => void): void {
    const camp = this.ui.m_camp.selectedIndex === 0 ? Camps.Blue : Camps.Red;
    const actors = player.actors.filter((actor) => actorFilter(actor, camp));
    this.ui.m_list.setData(actors, (actor, cell) => {
      // flatMap makes a new array, so the sort does not disturb the actor's own buffs. Rows go by
      // the number of their type, Special (0) first and Positive (3) last.
      const buffs = actor.buffs
        .flatMap(({ buffID, stackNum }) => {
          const row = VQBuffTbl.getCfg(buffID);
          return row ? [{ row, stackNum }] : [];
        })
        .sort((a, b) => getUIBuffType(a.row) - getUIBuffType(b.row));
      showActorHead(cell.m_head, actor);
      cell.m_title.text = getActorName(actor.initParams);
      cell.m_state.selectedPage = actor.hp > 0 ? "alive" : "dead";
      cell.m_hp.set({ max: actor.hpMax, value: actor.hp });
      cell.m_none.visible = buffs.length === 0;
      cell.m_buffs.visible = buffs.length > 0;
      cell.m_buffs.setData(buffs, ({ row, stackNum }, badge) => {
        badge.m_icon.icon = buffIconUrl(row);
        badge.m_title.text = stackNum > 1 ? String(stackNum) : "";
      });
      cell.setClick(() => {
        // This view is told to close before onPick runs, so the callback may open another in its
        // turn.
        this.close();
        onPick(actor);
      });
    });
  }
}

/**
 * All three tests must hold; a Partner is left out even in the right camp, since LISTED does not
 * name him.
 */
export function actorFilter({ camp: own, initParams }: Actor, camp: Camps): boolean {
  return own === camp && initParams.uid >= 0 && LISTED.includes(initParams.type);
}
