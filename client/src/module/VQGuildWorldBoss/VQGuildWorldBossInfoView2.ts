/*
 * Gives WormView a second layout and adds no behaviour of its own.
 */
import { UI_VQGuildWorldBossInfoView2 } from "../../../res/ui/VQGuildWorldBoss";
import { WormView } from "./WormView";

/** From the lists of activities. */
export class VQGuildWorldBossInfoView2 extends WormView<UI_VQGuildWorldBossInfoView2> {
  static override ui = UI_VQGuildWorldBossInfoView2;
}
