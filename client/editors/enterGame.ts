/** Logs in and starts the game's managers, but none of its screens: the stage is the editor's. */
import { http, manifest, resources, SilentOutput, sound } from "../../engine";
import type { Versions } from "../../engine/res/manifest";
import { zvCfg } from "../cfg/zvCfg";
import { gameSdk } from "../channels/gameSdk";
import { LoginConst } from "../loginmodule/login/const/LoginConst";
import { ConnectionCtrl } from "../loginmodule/login/ctrl/ConnectionCtrl";
import { LoginFiles } from "../loginmodule/login/vo/LoginFiles";
import { GameSocketManager } from "../loginmodule/manager/GameSocketManager";
import { connectGame, login } from "../loginmodule/manager/login-logic";
import { GSMIns } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { NuveInit } from "../src/NuveInit";
import { LocalEnum, LocalUtil } from "../src/utils/LocalUtil";

/** For a browser in which nobody has played. */
const OWN_ACCOUNT = "editors";

/**
 * The order of steps carries the login: chooseAccount stores the account name that is read back
 * below, the server id is set before connectGame runs, and the tables are loaded before
 * NuveInit.init. A failing step rejects the whole promise, so whoever awaits it never goes on with
 * a game that is half started.
 */
export async function enterGame(): Promise<void> {
  sound.output = new SilentOutput();
  await LoginFiles.ins.load();
  const serverId = await chooseAccount();
  gameSdk.Ins.init();
  ConnectionCtrl.ins.init();
  const { userName = "" } =
    LocalUtil.getAnyLocal<{ userName?: string }>(LocalEnum.voLoginDataNew) ?? {};
  const ticket = await login(zvCfg.IP_Login_Url, userName);
  GameSocketManager.selectServerID = serverId;
  await connectGame(ticket, (error) => (ConnectionCtrl.ins.reason = error));

  await resources.fetch({ url: LoginConst.manifest, type: "json" });
  manifest.set(resources.get<Versions>(LoginConst.manifest) ?? {});
  if (!(await NuveInit.load())) throw new Error("the tables or records have not come");
  NuveInit.init();
  // Listening starts before resume(), for an event raised during that call would otherwise be
  // missed and the await below would never end.
  const hasPlayer = new Promise<void>((done) => E.ins.once(EventName.INIT_SELFSETOVER, null, done));
  GSMIns.resume();
  await hasPlayer;
}

/** The account that plays in this browser, or a sample player of our own. Gives his server. */
async function chooseAccount(): Promise<number> {
  const known = LocalUtil.getAnyLocal<{ userName?: string }>(LocalEnum.voLoginDataNew)?.userName;
  // A stored name "tester" sends only { account: "tester" }, so that player is taken as he is.
  // Without a stored name the request asks for "editors" and adds the sample "seasoned".
  const setup = known ? { account: known } : { account: OWN_ACCOUNT, sample: "seasoned" };
  const { ok, text } = await http.post("/api/dev/player", JSON.stringify(setup));
  if (!ok) throw new Error(`the editors need the development server of npm start: ${text}`);
  // Stored only after the server has answered well, so a failed request leaves the browser's entry
  // as it was.
  LocalUtil.setAnyLocal(LocalEnum.voLoginDataNew, { userName: setup.account });
  return (JSON.parse(text) as { serverId: number }).serverId;
}
