import { UI_Loading, UI_NoticeItem, UI_ScrollText } from "../../res/ui/login";
import { Loading } from "./view/Loading";
import { NoticeItem } from "./view/NoticeItem";
import { ScrollText } from "./view/ScrollText";

/** How the stage is set up. The game keeps it as the login leaves it. */
export class GameConfig {
  static readonly width = 1080;
  static readonly height = 2160;
  static readonly scaleMode = "fixedwidth";
  static readonly screenMode = "none";
  static readonly alignV = "top";
  static readonly alignH = "left";
  static readonly startScene = "login/Register.scene";
  static readonly sceneRoot = "";
  static readonly debug = false;
  static readonly stat = false;
  static readonly physicsDebug = false;
  static readonly exportSceneToJson = true;

  /** Gives the login's components their classes. */
  static init(): void {
    UI_Loading.bind(Loading);
    UI_NoticeItem.bind(NoticeItem);
    UI_ScrollText.bind(ScrollText);
  }
}
