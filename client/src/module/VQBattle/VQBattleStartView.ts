/*
 * Fills the blue and red sides of the opening animation with the leader of each camp. The sound
 * hangs on the animation's "go" hook, set once in onAwake, while names and heads are set at each
 * opening.
 */
import { timer } from "../../../../engine";
import { Camps } from "../../../message/enums";
import { UI_VQBattleStartView } from "../../../res/ui/VQBattle";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import type { CombatPlayer } from "../combat/playback";
import { leaderOf, showLeader } from "./actorLooks";

const START_SOUND = 10161;

/** Who meets whom. The battle screen opens and closes it. */
export class VQBattleStartView extends FUIBase<UI_VQBattleStartView> {
  static override ui = UI_VQBattleStartView;

  override onAwake(): void {
    this.ui.m_start.m_t0.setHook("go", () => SoundUtils.ins.playFor(this.ui, START_SOUND));
  }

  override onEnable([player, bossName]: [CombatPlayer, string?]): void {
    this.showLeaders(player, bossName);
  }

  /** A server's world makes its actors in its first update. */
  private showLeaders(player: CombatPlayer, bossName?: string): void {
    // Without actors there is no leader to find, so the same call is put off by one frame, and
    // again until the list has somebody.
    if (player.actors.length === 0)
      return timer.frameOnce(1, this, () => this.showLeaders(player, bossName));
    const { m_blue, m_red } = this.ui.m_start;
    showLeader(m_blue, leaderOf(player, Camps.Blue));
    showLeader(m_red, leaderOf(player, Camps.Red));
    // Has to follow showLeader, which writes the red name itself.
    if (bossName) m_red.m_name.text = bossName;
  }
}
