import { UI_VQGuildMirageView } from "../../../res/ui/VQGuildMirage";
import { MirageBoard } from "./MirageBoard";

/** The pier of the mirage, as one comes to it over the map. */
export class VQGuildMirageView extends MirageBoard {
  static override ui = UI_VQGuildMirageView;
}
