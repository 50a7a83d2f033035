import { buildFiles } from "./buildFiles";
import { host } from "./host";
import { pagesOf } from "./pagesOf";

/** The production build, served from memory beside a local game server. */
export async function serveBuilt(...built: Parameters<typeof buildFiles>) {
  const files = await buildFiles(...built);
  return { ...(await host(async () => pagesOf(files), { isSeeded: true })), files };
}
