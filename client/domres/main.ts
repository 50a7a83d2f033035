/** The page's first script. */
import "../../engine/host/standIns";
import { faults } from "../../engine/core/faults";
import { page } from "../../engine/host/page";
import { publishSettings } from "../cfg/zvCfg";
import { installChannel } from "../channels/channel";
import { zvgamepreloadjdk } from "./preload";

/** A fault that returns every frame must not flood the log service. */
const MOST_REPORTS = 20;
const reported = new Set<string>();

function report(error: unknown): void {
  // The stack is part of the key, so one message thrown from two places counts as two reports.
  const message = error instanceof Error ? `${error.message}\n${error.stack}` : String(error);
  if (reported.size >= MOST_REPORTS || reported.has(message)) return;
  reported.add(message);
  zvgamepreloadjdk.sendLog(message);
}

// The listeners stand before the start-up calls below, so that a fault in those is reported too.
addEventListener("error", (event) => report(event.error ?? event.message));
addEventListener("unhandledrejection", (event) => report(event.reason));
const logFault = faults.report;
faults.report = (error, where) => {
  logFault(error, where);
  report(error);
};

publishSettings();
installChannel();
page.setGlobal("zvgamepreloadjdk", zvgamepreloadjdk);
// `completeHandler` throws again after showing its failure text. Nothing catches that here, so it
// reaches the `unhandledrejection` listener and is sent.
void zvgamepreloadjdk.completeHandler();
