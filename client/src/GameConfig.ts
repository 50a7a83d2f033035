/** The game's own record of the stage. The stage is set up by the login's, of the same design size. */
export class GameConfig {
  static readonly width = 1080;
  static readonly height = 2160;
  static readonly scaleMode = "fixedheight";
  static readonly screenMode = "none";
  static readonly alignV = "middle";
  static readonly alignH = "center";
  static readonly startScene = "mainui/MainUI.scene";
  static readonly sceneRoot = "";
  static readonly debug = true;
  static readonly stat = true;
  static readonly physicsDebug = false;
  static readonly exportSceneToJson = true;

  /** Registers no classes: each component of the game is bound where its class is declared. */
  static init(): void {}
}
