// The files of each form by its place, whichever screen shows it: they have to be there again if sending them fails. Who
// leaves a school empties them from the start of the app on, so this stands apart from all that handles files.

import type { Store } from '#/api/store';
import { noteFiles } from '../lost';

type FormFiles = { items: Pick<Store<readonly unknown[]>, 'get' | 'subscribe'>; reset: () => void };

const forms = new Map<string, FormFiles>();

export function filesAt<Files extends FormFiles>(place: string, create: () => Files): Files {
  const known = forms.get(place);
  if (known) return known as Files;
  const files = create();
  files.items.subscribe(() => forms.get(place) === files && noteFiles(place, files.items.get().length > 0));
  forms.set(place, files);
  return files;
}

/** As the stay in the school has ended. */
export function forgetStudentFiles() {
  const all = [...forms.values()];
  forms.clear();
  all.forEach(({ reset }) => reset());
}
