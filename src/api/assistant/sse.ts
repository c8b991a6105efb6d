export type SseMessage = { id?: string; event?: string; data: string };

/** Cuts text that arrives in pieces into lines. A line ends at CR LF, LF or CR. */
function createLineCutter() {
  let rest = '';
  return {
    add(text: string): string[] {
      rest += text;
      // A CR at the very end may be the first half of a CR LF.
      const complete = rest.endsWith('\r') ? rest.slice(0, -1) : rest;
      const lines = complete.split(/\r\n|\n|\r/);
      rest = lines.pop()! + rest.slice(complete.length);
      return lines;
    },
    rest: () => rest.replace(/\r$/, ''),
  };
}

/** Puts the lines of a stream together to messages. */
function createMessageReader() {
  let id: string | undefined;
  let event: string | undefined;
  let data: string[] = [];
  return (line: string): SseMessage | undefined => {
    if (line) {
      const [, name, value = ''] = /^([^:]*)(?:: ?(.*))?$/s.exec(line) ?? [];
      if (name === 'data') data.push(value);
      if (name === 'event') event = value;
      // Unlike the rest, the id holds for later messages too.
      if (name === 'id') id = value;
      return;
    }
    const message = data.length > 0 ? { id, event, data: data.join('\n') } : undefined;
    event = undefined;
    data = [];
    return message;
  };
}

/** Gives the messages of an event stream as they arrive, and closes the stream when the caller has heard enough. */
export async function* parseSse(stream: ReadableStream<Uint8Array>): AsyncGenerator<SseMessage, void, undefined> {
  const reader = stream.getReader();
  const decoder = new TextDecoder();
  const cutter = createLineCutter();
  const read = createMessageReader();
  try {
    for (let ended = false; !ended;) {
      const { done, value } = await reader.read();
      ended = done;
      const lines = cutter.add(decoder.decode(value, { stream: !done }));
      for (const line of done ? [...lines, cutter.rest(), ''] : lines) {
        const message = read(line);
        if (message) yield message;
      }
    }
  } finally {
    reader.cancel().catch(() => {});
    reader.releaseLock();
  }
}
