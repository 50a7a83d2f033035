function logFault(error: unknown, where: string): void {
  console.error(`${where} failed:`, error);
}

/** Where the edges (dispatchers, timers, the frame loop) report what they caught; play goes on. */
export const faults = { report: logFault };
