import { Banner } from '#/ui';
import Part from '../Part';

const nothing = () => {};

export default function Banners() {
  return (
    <>
      <Part name="Banner" stack>
        <Banner title="Nowy termin">czeka na Twoją decyzję.</Banner>
        <Banner tone="success" onDismiss={nothing}>
          Praca wysłana.
        </Banner>
        <Banner tone="warn" title="Kończą się kredyty AI." action={{ label: 'Zobacz', onPress: nothing }}>
          Zostały 3 z 50 w tym miesiącu.
        </Banner>
        <Banner tone="danger" action={{ label: 'Ponów', onPress: nothing }} onDismiss={nothing}>
          Nie udało się wysłać wiadomości. Sprawdź połączenie i spróbuj ponownie.
        </Banner>
      </Part>
      <Part name="Banner at the edge of the app" stack>
        <Banner edge tone="warn">
          Brak połączenia z internetem
        </Banner>
      </Part>
    </>
  );
}
