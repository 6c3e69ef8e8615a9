import type { LanguageKey } from '@/shared/constants/languages';

/** The order of the table's columns. The first language names the rows. Stored templates rely on it: add at the end. */
export const templateLanguages = [
  'en',
  'de',
  'es',
  'fr',
  'it',
  'ko',
  'pt',
  'ru',
  'zh',
] as const satisfies LanguageKey[];

const table = `
Home | Zuhause | Hogar | Maison | Casa | 집 | Casa | Дом | 居家
For the things that keep a household going. | Für alles, was den Haushalt am Laufen hält. | Para todo lo que mantiene la casa en marcha. | Pour tout ce qui fait tourner une maison. | Per tutto ciò che manda avanti una casa. | 살림을 꾸려 가는 데 필요한 일들을 위해. | Para tudo o que mantém a casa funcionando. | Для всего, на чем держится домашнее хозяйство. | 讓家務井然有序的大小事。
Travel | Reisen | Viajes | Voyages | Viaggi | 여행 | Viagens | Путешествия | 旅行
So that nothing stays behind but the everyday. | Damit nichts zurückbleibt außer dem Alltag. | Para que solo se quede atrás la rutina. | Pour ne laisser derrière vous que le quotidien. | Per lasciare a casa solo la routine. | 일상 말고는 아무것도 두고 가지 않도록. | Para que só a rotina fique para trás. | Чтобы дома остались только будни. | 除了日常瑣事，什麼都不會忘了帶。
Work | Arbeit | Trabajo | Travail | Lavoro | 업무 | Trabalho | Работа | 工作
From the first idea to the last loose end. | Von der ersten Idee bis zum letzten offenen Punkt. | De la primera idea al último cabo suelto. | De la première idée au dernier détail. | Dalla prima idea all’ultimo dettaglio. | 첫 아이디어부터 마지막 마무리까지. | Da primeira ideia ao último detalhe. | От первой идеи до последней мелочи. | 從第一個點子到最後的收尾。

Packing list | Packliste | Lista de equipaje | Liste de bagages | Lista dei bagagli | 짐 싸기 목록 | Lista de bagagem | Список вещей | 行李清單
All that a week away needs, and what to do before you lock the door. | Alles für eine Woche unterwegs, und was vor dem Abschließen zu tun ist. | Todo lo que hace falta para una semana fuera, y lo que hay que hacer antes de cerrar la puerta. | Tout ce qu’il faut pour une semaine d’absence, et ce qu’il reste à faire avant de fermer la porte. | Tutto ciò che serve per una settimana via, e cosa fare prima di chiudere la porta. | 일주일 여행에 필요한 모든 것, 그리고 문을 잠그기 전에 할 일. | Tudo o que uma semana fora exige, e o que fazer antes de trancar a porta. | Все, что нужно на неделю вдали от дома, и что сделать, прежде чем запереть дверь. | 出門一週所需的一切，以及鎖門前要做的事。
Papers | Unterlagen | Documentos | Papiers | Documenti | 서류 | Documentos | Документы | 證件文件
Passport or identity card | Reisepass oder Personalausweis | Pasaporte o documento de identidad | Passeport ou carte d’identité | Passaporto o carta d’identità | 여권 또는 신분증 | Passaporte ou documento de identidade | Паспорт | 護照或身分證
Tickets | Fahrkarten | Billetes | Billets | Biglietti | 승차권 및 항공권 | Passagens | Билеты | 車票或機票
Bookings | Buchungen | Reservas | Réservations | Prenotazioni | 예약 확인서 | Reservas | Бронирования | 訂位資料
Insurance card | Versicherungskarte | Tarjeta del seguro | Carte d’assurance | Tessera sanitaria | 보험증 | Cartão do seguro | Страховой полис | 保險卡
Some cash | Etwas Bargeld | Algo de efectivo | Un peu d’argent liquide | Un po’ di contanti | 약간의 현금 | Algum dinheiro em espécie | Немного наличных | 少許現金
Clothes | Kleidung | Ropa | Vêtements | Vestiti | 옷 | Roupas | Одежда | 衣物
Shirts | Hemden | Camisas | Chemises | Camicie | 셔츠 | Camisas | Рубашки | 上衣
Trousers | Hosen | Pantalones | Pantalons | Pantaloni | 바지 | Calças | Брюки | 褲子
Underwear and socks | Unterwäsche und Socken | Ropa interior y calcetines | Sous-vêtements et chaussettes | Biancheria e calzini | 속옷과 양말 | Roupa íntima e meias | Белье и носки | 內衣褲與襪子
A warm layer | Etwas Warmes | Algo de abrigo | Un vêtement chaud | Qualcosa di caldo | 따뜻한 겉옷 | Um agasalho | Что-нибудь теплое | 保暖衣物
Rain jacket | Regenjacke | Chubasquero | Veste de pluie | Giacca impermeabile | 방수 재킷 | Capa de chuva | Дождевик | 雨衣
Shoes for walking | Bequeme Schuhe | Calzado para caminar | Chaussures de marche | Scarpe per camminare | 걷기 편한 신발 | Sapatos para caminhar | Удобная обувь | 好走的鞋子
Wash bag | Kulturbeutel | Neceser | Trousse de toilette | Beauty case | 세면도구 | Nécessaire | Косметичка | 盥洗包
Toothbrush | Zahnbürste | Cepillo de dientes | Brosse à dents | Spazzolino | 칫솔 | Escova de dentes | Зубная щетка | 牙刷
Medicines | Medikamente | Medicamentos | Médicaments | Medicine | 약 | Remédios | Лекарства | 藥品
Sun cream | Sonnencreme | Crema solar | Crème solaire | Crema solare | 자외선 차단제 | Protetor solar | Солнцезащитный крем | 防曬乳
Plasters | Pflaster | Tiritas | Pansements | Cerotti | 반창고 | Curativos | Пластырь | OK 繃
Devices | Geräte | Dispositivos | Appareils | Dispositivi | 전자기기 | Aparelhos | Устройства | 電子用品
Chargers | Ladegeräte | Cargadores | Chargeurs | Caricabatterie | 충전기 | Carregadores | Зарядные устройства | 充電器
Plug adapter | Steckdosenadapter | Adaptador de enchufe | Adaptateur de prise | Adattatore per prese | 플러그 어댑터 | Adaptador de tomada | Переходник для розетки | 轉接插頭
Headphones | Kopfhörer | Auriculares | Écouteurs | Cuffie | 헤드폰 | Fones de ouvido | Наушники | 耳機
Something to read | Etwas zu lesen | Algo para leer | De la lecture | Qualcosa da leggere | 읽을거리 | Algo para ler | Что-нибудь почитать | 讀物
Snacks and a water bottle | Proviant und eine Wasserflasche | Algo de picar y una botella de agua | Des en-cas et une gourde | Spuntini e una borraccia | 간식과 물병 | Lanches e uma garrafa de água | Перекус и бутылка воды | 點心與水瓶
Leave a key with the neighbours | Nachbarn einen Schlüssel geben | Dejar una llave a los vecinos | Laisser une clé aux voisins | Lasciare una chiave ai vicini | 이웃에게 열쇠 맡기기 | Deixar uma chave com os vizinhos | Оставить ключ соседям | 留一把鑰匙給鄰居
Before you leave | Vor der Abreise | Antes de salir | Avant de partir | Prima di partire | 출발하기 전에 | Antes de sair | Перед отъездом | 出發前
Water the plants | Pflanzen gießen | Regar las plantas | Arroser les plantes | Innaffiare le piante | 화분에 물 주기 | Regar as plantas | Полить цветы | 澆花
Empty the bins | Mülleimer leeren | Vaciar la basura | Vider les poubelles | Svuotare la spazzatura | 쓰레기통 비우기 | Esvaziar as lixeiras | Вынести мусор | 倒垃圾
Close the windows | Fenster schließen | Cerrar las ventanas | Fermer les fenêtres | Chiudere le finestre | 창문 닫기 | Fechar as janelas | Закрыть окна | 關窗戶
Turn the heating down | Heizung herunterdrehen | Bajar la calefacción | Baisser le chauffage | Abbassare il riscaldamento | 난방 낮추기 | Diminuir o aquecimento | Убавить отопление | 調低暖氣

Moving house | Umzug | Mudanza | Déménagement | Trasloco | 이사 | Mudança | Переезд | 搬家
Three lists that take you from giving notice to the first evening in the new place. | Drei Listen von der Kündigung bis zum ersten Abend in der neuen Wohnung. | Tres listas, desde el aviso al casero hasta la primera noche en la nueva casa. | Trois listes, du préavis à la première soirée dans le nouveau logement. | Tre liste, dalla disdetta alla prima sera nella nuova casa. | 이사 통보부터 새집에서의 첫날 저녁까지 함께하는 세 가지 목록. | Três listas, do aviso ao proprietário à primeira noite na casa nova. | Три списка: от уведомления хозяина до первого вечера на новом месте. | 三份清單，陪您從退租到新家的第一晚。
Before the move | Vor dem Umzug | Antes de la mudanza | Avant le déménagement | Prima del trasloco | 이사 전 | Antes da mudança | До переезда | 搬家前
Give notice | Wohnung kündigen | Avisar al casero | Donner le préavis | Dare la disdetta | 집주인에게 이사 통보하기 | Avisar o proprietário | Предупредить хозяина | 通知房東退租
Ask three movers for a price | Drei Angebote von Umzugsfirmen einholen | Pedir precio a tres empresas de mudanzas | Demander trois devis de déménagement | Chiedere tre preventivi per il trasloco | 이사 업체 세 곳에 견적 요청하기 | Pedir orçamento a três transportadoras | Узнать цены у трех перевозчиков | 向三家搬家公司詢價
Take the day off | Urlaub für den Umzugstag nehmen | Pedir el día libre | Poser un jour de congé | Prendere un giorno di ferie | 휴가 내기 | Pedir folga no dia | Взять выходной | 請一天假
Collect boxes | Kartons sammeln | Reunir cajas | Récupérer des cartons | Procurarsi gli scatoloni | 상자 모으기 | Juntar caixas | Собрать коробки | 收集紙箱
Sell or give away what stays behind | Verkaufen oder verschenken, was nicht mitkommt | Vender o regalar lo que no se lleva | Vendre ou donner ce qui ne suit pas | Vendere o regalare ciò che resta | 가져가지 않을 물건 팔거나 나눠 주기 | Vender ou doar o que não vai junto | Продать или отдать лишнее | 賣掉或送出不帶走的東西
Tell everybody the new address | Allen die neue Adresse mitteilen | Comunicar la nueva dirección | Communiquer la nouvelle adresse | Comunicare il nuovo indirizzo | 새 주소 알리기 | Avisar todos do novo endereço | Сообщить всем новый адрес | 告知新地址
Employer | Arbeitgeber | Empresa | Employeur | Datore di lavoro | 직장 | Empregador | Работодатель | 公司
Bank | Bank | Banco | Banque | Banca | 은행 | Banco | Банк | 銀行
Insurances | Versicherungen | Seguros | Assurances | Assicurazioni | 보험사 | Seguros | Страховые компании | 保險公司
Doctor | Arztpraxis | Médico | Médecin | Medico | 병원 | Médico | Врач | 診所
Subscriptions | Abonnements | Suscripciones | Abonnements | Abbonamenti | 정기 구독 | Assinaturas | Подписки | 訂閱服務
Order internet for the new place | Internet für die neue Wohnung bestellen | Contratar internet para la nueva casa | Commander internet pour le nouveau logement | Attivare internet nella nuova casa | 새집 인터넷 신청하기 | Contratar internet para a casa nova | Подключить интернет на новом месте | 為新家申請網路
Have the post forwarded | Nachsendeauftrag stellen | Reenviar el correo | Faire suivre le courrier | Far inoltrare la posta | 우편물 전송 신청하기 | Redirecionar a correspondência | Оформить пересылку почты | 申請郵件改寄
Moving day | Umzugstag | Día de la mudanza | Jour du déménagement | Giorno del trasloco | 이사 당일 | Dia da mudança | День переезда | 搬家當天
Pack a box for the first night | Karton für die erste Nacht packen | Preparar una caja para la primera noche | Préparer un carton pour la première nuit | Preparare una scatola per la prima notte | 첫날 밤에 쓸 상자 싸기 | Separar uma caixa para a primeira noite | Собрать коробку на первую ночь | 打包第一晚要用的箱子
Bedding | Bettzeug | Ropa de cama | Literie | Biancheria da letto | 침구 | Roupa de cama | Постельное белье | 寢具
Towels | Handtücher | Toallas | Serviettes | Asciugamani | 수건 | Toalhas | Полотенца | 毛巾
Kettle and cups | Wasserkocher und Tassen | Hervidor y tazas | Bouilloire et tasses | Bollitore e tazze | 주전자와 컵 | Chaleira e canecas | Чайник и чашки | 熱水壺與杯子
Tools | Werkzeug | Herramientas | Outils | Attrezzi | 공구 | Ferramentas | Инструменты | 工具
Read the meters in both places | Zähler in beiden Wohnungen ablesen | Leer los contadores en ambas casas | Relever les compteurs des deux logements | Leggere i contatori in entrambe le case | 두 집의 계량기 확인하기 | Ler os medidores nas duas casas | Снять показания счетчиков в обоих домах | 記錄兩邊的水電表
Photograph the empty rooms | Leere Zimmer fotografieren | Fotografiar las habitaciones vacías | Photographier les pièces vides | Fotografare le stanze vuote | 빈방 사진 찍기 | Fotografar os cômodos vazios | Сфотографировать пустые комнаты | 拍下空房間的照片
Feed the helpers | Helfer verpflegen | Dar de comer a quienes ayudan | Nourrir ceux qui aident | Offrire da mangiare a chi aiuta | 도와준 사람들 식사 챙기기 | Alimentar quem ajudou | Накормить помощников | 請幫忙的人吃飯
Hand over the keys | Schlüssel übergeben | Entregar las llaves | Remettre les clés | Consegnare le chiavi | 열쇠 넘기기 | Entregar as chaves | Передать ключи | 交還鑰匙
Settling in | Ankommen | Instalarse | Installation | Ambientarsi | 새집 적응 | Adaptação | Обживаемся | 安頓新家
Put your name on the letter box | Namen am Briefkasten anbringen | Poner el nombre en el buzón | Mettre le nom sur la boîte aux lettres | Mettere il nome sulla cassetta delle lettere | 우편함에 이름 붙이기 | Colocar o nome na caixa de correio | Подписать почтовый ящик | 在信箱貼上名字
Register the new address | Wohnsitz ummelden | Registrar el nuevo domicilio | Déclarer la nouvelle adresse | Registrare la nuova residenza | 전입 신고하기 | Registrar o novo endereço | Зарегистрироваться по новому адресу | 辦理地址變更
Find the fuse box and the water tap | Sicherungskasten und Wasserhahn finden | Localizar los fusibles y la llave del agua | Repérer le tableau électrique et l’arrivée d’eau | Trovare il quadro elettrico e il rubinetto dell’acqua | 두꺼비집과 수도 밸브 찾기 | Achar o quadro de luz e o registro de água | Найти электрощиток и водяной кран | 找到電箱與水閥
Meet the neighbours | Nachbarn kennenlernen | Conocer a los vecinos | Rencontrer les voisins | Conoscere i vicini | 이웃과 인사하기 | Conhecer os vizinhos | Познакомиться с соседями | 認識鄰居
Ask for the deposit | Kaution zurückfordern | Pedir la fianza | Demander la caution | Chiedere la caparra | 보증금 돌려받기 | Pedir a caução de volta | Вернуть залог | 取回押金

Dinner with friends | Essen mit Freunden | Cena con amigos | Dîner entre amis | Cena con gli amici | 친구들과 저녁 식사 | Jantar com amigos | Ужин с друзьями | 與朋友聚餐
Plan ahead a little, and spend the evening at the table. | Ein wenig vorausplanen und den Abend am Tisch verbringen. | Planifique un poco y pase la velada en la mesa. | Prévoyez un peu, et passez la soirée à table. | Organizzati un po’ prima e passa la serata a tavola. | 조금만 미리 준비하고, 저녁은 식탁에서 보내세요. | Planeje um pouco e passe a noite à mesa. | Немного подготовьтесь заранее и проведите вечер за столом. | 稍作準備，整晚都能好好坐在餐桌旁。
Settle on an evening | Einen Abend festlegen | Elegir una noche | Choisir un soir | Scegliere una sera | 날짜 정하기 | Escolher uma noite | Выбрать вечер | 敲定日期
Ask what anybody cannot eat | Fragen, was jemand nicht essen kann | Preguntar qué no puede comer cada cual | Demander ce que chacun ne mange pas | Chiedere chi non può mangiare cosa | 못 먹는 음식 물어보기 | Perguntar o que cada um não pode comer | Спросить, кто чего не ест | 詢問大家的飲食禁忌
Choose the menu | Menü auswählen | Elegir el menú | Choisir le menu | Scegliere il menù | 메뉴 고르기 | Escolher o cardápio | Выбрать меню | 決定菜單
Cook only one course at the last minute. | Nur einen Gang erst im letzten Moment kochen. | Deje un solo plato para el último momento. | Ne gardez qu’un seul plat pour la dernière minute. | Lascia un solo piatto per l’ultimo minuto. | 마지막 순간에 만들 요리는 하나만 남겨 두세요. | Deixe só um prato para a última hora. | Оставьте на последнюю минуту только одно блюдо. | 最後一刻才煮的菜，一道就好。
Starter | Vorspeise | Entrante | Entrée | Antipasto | 전채 | Entrada | Закуска | 前菜
Main course | Hauptgericht | Plato principal | Plat principal | Piatto principale | 메인 요리 | Prato principal | Горячее | 主菜
Dessert | Nachtisch | Postre | Dessert | Dolce | 디저트 | Sobremesa | Десерт | 甜點
Do the shopping | Einkaufen | Hacer la compra | Faire les courses | Fare la spesa | 장보기 | Fazer as compras | Купить продукты | 採買食材
Make the dessert the day before | Nachtisch am Vortag zubereiten | Preparar el postre el día anterior | Préparer le dessert la veille | Preparare il dolce il giorno prima | 전날 디저트 만들어 두기 | Fazer a sobremesa na véspera | Приготовить десерт накануне | 前一天先做好甜點
Chill the drinks | Getränke kalt stellen | Enfriar las bebidas | Mettre les boissons au frais | Mettere in fresco le bevande | 음료 차게 하기 | Gelar as bebidas | Охладить напитки | 冰鎮飲料
Lay the table | Tisch decken | Poner la mesa | Mettre la table | Apparecchiare la tavola | 상 차리기 | Pôr a mesa | Накрыть на стол | 擺好餐桌
Empty the dishwasher before they ring | Spülmaschine ausräumen, bevor es klingelt | Vaciar el lavavajillas antes de que llamen | Vider le lave-vaisselle avant qu’ils sonnent | Svuotare la lavastoviglie prima che suonino | 손님이 오기 전에 식기세척기 비우기 | Esvaziar a lava-louças antes que cheguem | Разобрать посудомойку до прихода гостей | 客人按鈴前清空洗碗機

Weekly review | Wochenrückblick | Revisión semanal | Bilan de la semaine | Revisione settimanale | 주간 점검 | Revisão semanal | Обзор недели | 每週回顧
Half an hour on Friday for a clear head on Monday. | Eine halbe Stunde am Freitag für einen klaren Kopf am Montag. | Media hora el viernes para tener la mente despejada el lunes. | Une demi-heure le vendredi pour l’esprit clair le lundi. | Mezz’ora il venerdì per avere la mente libera il lunedì. | 금요일 30분으로 월요일을 가뿐하게. | Meia hora na sexta para começar a segunda com a cabeça leve. | Полчаса в пятницу ради ясной головы в понедельник. | 週五花半小時，週一頭腦清爽。
Empty every inbox | Alle Eingänge leeren | Vaciar todas las bandejas de entrada | Vider toutes les boîtes de réception | Svuotare ogni casella in arrivo | 모든 수신함 비우기 | Esvaziar todas as caixas de entrada | Разобрать все входящие | 清空所有收件匣
Mail | E-Mails | Correo | E-mails | E-mail | 메일 | E-mail | Почта | 郵件
Notes | Notizen | Notas | Notes | Note | 메모 | Anotações | Заметки | 筆記
Desk | Schreibtisch | Escritorio | Bureau | Scrivania | 책상 | Mesa | Рабочий стол | 書桌
Look back over the week’s calendar | Den Kalender der Woche durchgehen | Repasar el calendario de la semana | Parcourir le calendrier de la semaine | Ripercorrere il calendario della settimana | 이번 주 일정 돌아보기 | Rever o calendário da semana | Просмотреть календарь за неделю | 回顧本週行事曆
Tick off what is done | Erledigtes abhaken | Marcar lo que está hecho | Cocher ce qui est fait | Spuntare ciò che è fatto | 끝낸 일 체크하기 | Marcar o que já foi feito | Отметить сделанное | 勾選已完成的事項
Ask after what others owe you | Nachfragen, was von anderen noch aussteht | Preguntar por lo que otros tienen pendiente | Relancer ceux dont vous attendez une réponse | Chiedere ciò che si aspetta da altri | 다른 사람에게 받을 것 확인하기 | Cobrar o que outros estão devendo | Напомнить другим о том, чего Вы ждете | 追蹤等待他人回覆的事
Look at the next two weeks | Die nächsten zwei Wochen ansehen | Mirar las próximas dos semanas | Regarder les deux semaines à venir | Guardare le prossime due settimane | 앞으로 2주 살펴보기 | Olhar as próximas duas semanas | Посмотреть на две недели вперед | 查看未來兩週
Choose three things for next week | Drei Dinge für die nächste Woche auswählen | Elegir tres cosas para la próxima semana | Choisir trois choses pour la semaine prochaine | Scegliere tre cose per la prossima settimana | 다음 주에 할 세 가지 고르기 | Escolher três coisas para a próxima semana | Выбрать три дела на следующую неделю | 選出下週的三件要事
Only three. Give each a day. | Nur drei. Geben Sie jedem einen Tag. | Solo tres. Asigne un día a cada una. | Seulement trois. Donnez un jour à chacune. | Solo tre. Dai a ciascuna un giorno. | 세 가지만. 각각 요일을 정하세요. | Só três. Dê um dia a cada uma. | Только три. Назначьте каждому свой день. | 只要三件，各排一天。

New project | Neues Projekt | Nuevo proyecto | Nouveau projet | Nuovo progetto | 새 프로젝트 | Novo projeto | Новый проект | 新專案
The questions to settle first, and the steps that every project has. | Die Fragen, die zuerst zu klären sind, und die Schritte, die jedes Projekt hat. | Las preguntas que conviene resolver primero y los pasos de todo proyecto. | Les questions à régler d’abord, et les étapes de tout projet. | Le domande da chiarire subito e i passi di ogni progetto. | 먼저 정해야 할 질문들과 모든 프로젝트에 있는 단계들. | As perguntas a resolver primeiro e os passos de todo projeto. | Вопросы, которые решают вначале, и шаги, которые есть в каждом проекте. | 先釐清的問題，以及每個專案都有的步驟。
Write the goal in one sentence | Das Ziel in einem Satz aufschreiben | Escribir el objetivo en una frase | Écrire l’objectif en une phrase | Scrivere l’obiettivo in una frase | 목표를 한 문장으로 쓰기 | Escrever o objetivo em uma frase | Записать цель одним предложением | 用一句話寫下目標
Who is it for, and how will you know that it worked? | Für wen ist es, und woran merken Sie, dass es gelungen ist? | ¿Para quién es y cómo sabrá que ha funcionado? | Pour qui, et comment saurez-vous que c’est réussi ? | Per chi è, e come saprai che ha funzionato? | 누구를 위한 것이며, 성공했는지 어떻게 알 수 있나요? | Para quem é, e como você saberá que deu certo? | Для кого это, и как Вы поймете, что получилось? | 為誰而做？怎樣才算成功？
Agree on the frame | Den Rahmen abstecken | Acordar el marco | S’accorder sur le cadre | Definire il quadro | 범위 합의하기 | Definir os limites | Договориться о рамках | 確定範圍
Who decides | Wer entscheidet | Quién decide | Qui décide | Chi decide | 누가 결정하는지 | Quem decide | Кто решает | 誰做決定
By when | Bis wann | Para cuándo | Pour quand | Entro quando | 언제까지 | Até quando | К какому сроку | 何時完成
Budget | Budget | Presupuesto | Budget | Budget | 예산 | Orçamento | Бюджет | 預算
What is left out | Was nicht dazugehört | Qué queda fuera | Ce qui n’en fait pas partie | Cosa resta fuori | 무엇을 제외하는지 | O que fica de fora | Что не входит | 哪些不做
Name the three largest risks | Die drei größten Risiken benennen | Nombrar los tres mayores riesgos | Nommer les trois plus grands risques | Individuare i tre rischi maggiori | 가장 큰 위험 세 가지 꼽기 | Apontar os três maiores riscos | Назвать три главных риска | 列出三大風險
Hold the first meeting | Erstes Treffen abhalten | Celebrar la primera reunión | Tenir la première réunion | Tenere la prima riunione | 첫 회의 열기 | Fazer a primeira reunião | Провести первую встречу | 召開第一次會議
Make a rough first version | Eine grobe erste Fassung machen | Hacer una primera versión | Faire une première ébauche | Fare una prima bozza | 대략적인 첫 버전 만들기 | Fazer uma primeira versão simples | Сделать черновой вариант | 做出粗略的初版
Show it to five people | Fünf Leuten zeigen | Mostrarla a cinco personas | La montrer à cinq personnes | Mostrarla a cinque persone | 다섯 명에게 보여 주기 | Mostrar a cinco pessoas | Показать пяти людям | 給五個人看
Deliver | Abliefern | Entregar | Livrer | Consegnare | 전달하기 | Entregar | Сдать | 交付成果
Look back together | Gemeinsam zurückblicken | Hacer balance en equipo | Faire le bilan ensemble | Fare il punto insieme | 함께 돌아보기 | Avaliar juntos | Вместе подвести итоги | 一起回顧

Editorial plan | Redaktionsplan | Plan editorial | Planning éditorial | Piano editoriale | 콘텐츠 계획 | Plano editorial | Редакционный план | 編輯計畫
Every article, letter and video from the idea to the day it appears, with a view for each channel. | Jeder Artikel, Newsletter und Film von der Idee bis zum Erscheinen, mit einer Ansicht für jeden Kanal. | Cada artículo, boletín y vídeo, de la idea a la publicación, con una vista para cada canal. | Chaque article, lettre et vidéo, de l’idée à la parution, avec un affichage par canal. | Ogni articolo, newsletter e video, dall’idea alla pubblicazione, con una vista per canale. | 아이디어부터 발행일까지 모든 글, 뉴스레터, 영상을 채널별 보기로. | Cada artigo, boletim e vídeo, da ideia à publicação, com uma visualização por canal. | Каждая статья, рассылка и видео от идеи до выхода, со своим видом для каждого канала. | 每篇文章、電子報與影片，從構想到發布，各頻道都有自己的檢視。
Channel | Kanal | Canal | Canal | Canale | 채널 | Canal | Канал | 頻道
Blog | Blog | Blog | Blog | Blog | 블로그 | Blog | Блог | 部落格
Newsletter | Newsletter | Boletín | Newsletter | Newsletter | 뉴스레터 | Boletim | Рассылка | 電子報
Video | Video | Vídeo | Vidéo | Video | 영상 | Vídeo | Видео | 影片
Step | Schritt | Paso | Étape | Fase | 단계 | Etapa | Этап | 階段
Idea | Idee | Idea | Idée | Idea | 아이디어 | Ideia | Идея | 構想
Draft | Entwurf | Borrador | Brouillon | Bozza | 초안 | Rascunho | Черновик | 草稿
Ready | Fertig | Listo | Prêt | Pronto | 준비됨 | Pronto | Готово | 就緒
Hours | Stunden | Horas | Heures | Ore | 시간 | Horas | Часы | 時數
Link | Link | Enlace | Lien | Link | 링크 | Link | Ссылка | 連結
Why we started | Warum wir angefangen haben | Por qué empezamos | Pourquoi nous avons commencé | Perché abbiamo iniziato | 우리가 시작한 이유 | Por que começamos | Почему мы начали | 我們為何開始
What is new this month | Neues in diesem Monat | Novedades de este mes | Les nouveautés du mois | Le novità del mese | 이번 달 새 소식 | As novidades do mês | Что нового в этом месяце | 本月新消息
A day in the workshop | Ein Tag in der Werkstatt | Un día en el taller | Une journée à l’atelier | Una giornata in laboratorio | 작업실의 하루 | Um dia na oficina | Один день в мастерской | 工作坊的一天
Five questions that customers ask | Fünf Fragen, die Kunden stellen | Cinco preguntas de los clientes | Cinq questions de clients | Cinque domande dei clienti | 고객이 자주 묻는 다섯 가지 | Cinco perguntas dos clientes | Пять вопросов от клиентов | 顧客常問的五個問題
The year in pictures | Das Jahr in Bildern | El año en imágenes | L’année en images | L’anno in immagini | 사진으로 보는 한 해 | O ano em imagens | Год в картинках | 年度圖片回顧

Renovation budget | Renovierungsbudget | Presupuesto de la reforma | Budget de rénovation | Budget di ristrutturazione | 집수리 예산 | Orçamento da reforma | Смета ремонта | 裝修預算
What each job should cost, what it has cost so far and what is left, room by room. | Was jede Arbeit kosten soll, was sie bisher gekostet hat und was übrig ist, Raum für Raum. | Lo que debería costar cada trabajo, lo gastado y lo que queda, habitación por habitación. | Ce que chaque chantier devrait coûter, ce qu’il a coûté et ce qu’il reste, pièce par pièce. | Quanto dovrebbe costare ogni lavoro, quanto è costato e quanto resta, stanza per stanza. | 방마다 작업별 예상 비용, 지금까지 쓴 비용, 남은 금액. | Quanto cada serviço deve custar, quanto já custou e quanto resta, cômodo por cômodo. | Сколько должна стоить каждая работа, сколько потрачено и сколько осталось, по комнатам. | 逐一列出各房間每項工程的預算、已花費與餘額。
Room | Raum | Habitación | Pièce | Stanza | 방 | Cômodo | Комната | 房間
Kitchen | Küche | Cocina | Cuisine | Cucina | 주방 | Cozinha | Кухня | 廚房
Bathroom | Bad | Baño | Salle de bains | Bagno | 욕실 | Banheiro | Ванная | 浴室
Hall | Flur | Pasillo | Entrée de la maison | Ingresso | 현관 | Corredor | Прихожая | 走廊
Planned | Geplant | Previsto | Prévu | Previsto | 예산액 | Previsto | План | 預計
Spent | Ausgegeben | Gastado | Dépensé | Speso | 지출액 | Gasto | Потрачено | 已花費
Left | Übrig | Disponible | Restant | Rimanente | 잔액 | Restante | Осталось | 剩餘
New worktop | Neue Arbeitsplatte | Nueva encimera | Nouveau plan de travail | Nuovo piano di lavoro | 새 조리대 | Bancada nova | Новая столешница | 新流理台
Lights under the cupboards | Licht unter den Schränken | Luces bajo los armarios | Éclairage sous les placards | Luci sotto i pensili | 수납장 아래 조명 | Luzes sob os armários | Подсветка под шкафами | 櫥櫃下方燈光
Tile the shower | Dusche fliesen | Alicatar la ducha | Carreler la douche | Piastrellare la doccia | 샤워실 타일 붙이기 | Azulejar o box | Выложить плиткой душ | 淋浴間貼磁磚
Replace the tap | Wasserhahn austauschen | Cambiar el grifo | Remplacer le robinet | Sostituire il rubinetto | 수도꼭지 교체하기 | Trocar a torneira | Заменить кран | 更換水龍頭
Paint the walls | Wände streichen | Pintar las paredes | Peindre les murs | Tinteggiare le pareti | 벽 칠하기 | Pintar as paredes | Покрасить стены | 粉刷牆壁
`;

const rows = new Map(
  table
    .split('\n')
    .filter(Boolean)
    .map(line => line.split(' | '))
    .map(row => [row[0]!, row]),
);

/** A template's English words in another language. */
export const templateWord = (english: string, language: LanguageKey): string =>
  rows.get(english)?.[templateLanguages.indexOf(language)] ?? english;
